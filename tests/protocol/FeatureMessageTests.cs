namespace Orb.ProtocolTests;

/// <summary>
/// The messages about players, clans, missions, the shop and the side games, with the bodies in the words of <see cref="Wire.Parse"/>.
/// </summary>
public class FeatureMessageTests
{
    const string Player = """i7 i9 "Ann" l1 l2 b1 b0 b0 b0 "" b0 i20 l3 "" "1,2" i4 i5 i6 i7""";
    const string Friend = """ "Ann" null i7 b1 b0 b0 "" i3 i5000 "Hall" b0 i2 "hi" "" "::1" l10 l11 l12 """;
    const string Clansman = """ l5 i7 "Ann" b0 """;
    const string Mission = "l1 i2 i3 i4 l5 l6 i7 i8 b1 b0 i9 l10 l11 s12 i13 b0 l14 l15 b1 i16 b0 'round' l17 i18 d1.5 i2 l5 l7 'all' i0";
    const string Group = "l1 i2 i3 i4 i20 'player' i5 i6 'random' 'global' i7 i8 i9 b3 i0";
    const string GroupState = "l1 b2 l7 l3 l4 i5 i6 b1";
    const string Phase = "l1 l2 i3 i4 i5 i6";
    const string Progress = "l1 l2 l3 b2 l7 b3 i60 l9";
    const string Reward = "l1 i2 i3 i4 b0 'coins' null";
    const string Product =
        """l1 l2 l3 l4 l5 i6 i7 i2 i0 l8 l9 l10 i11 i12 i1 i3 "new" i4 i2 l20 l21 b1 'stock' i1 i2 i3 i4 b0 i3 b1 'level' l5 l99 b0 b1 'membership' l1 l1""";
    const string Sector = """i10 i20 'classic' b1 'credits' l500 "" s3 s4""";
    const string Slot = """ l20 l5 l6 i1 i1 "red" """;
    const string SpadeAce = "i0 i14 i11 i0";
    const string Spin = "b0 b1 i3 b1 b2 b3 null i1 b1 null i0 i2 i3 b0 b-1 b2 null l5 l0 b0";
    const string Map = """l1 l2 l3 i1 l4 s5 'coins' l6 l7 "tile" s5 "meadow" "ring" """;

    const string Badge = "i1 b2 i2 i3 i4 i5 i6 i7 l8 b2 i9 i10 i11 i12 i13 l1048576";

    const string MissionText =
        "[id=1,name=2,description=3,icon=4,groupId=5,parentMissionId=6,duration=7,cooldownPeriod=8,canBeFailed=True,canBeSkipped=False,"
        + "skipCooldown=9,minStake=10,maxStake=11,minCompetitors=12,sortWeight=13,individual=False,rewardId=14,rewardValue=15,"
        + "rewardInitialStockAmount=21,fallbackRewardId=22,fallbackRewardValue=23,instantReward=True,rewardExpirationTime=16,recurrent=False,scope=round,"
        + "targetValue=17,sourceType=18,contributionCoeff=1.5,stakeContributionMultipliers=null,sourceKeys={5,7,},submissionJunction=all,submissions={},minLevel=24,maxLevel=25]";
    const string GroupText =
        "[id=1,name=2,description=3,icon=4,gameId=20,type=8,target=player,startDate=5,endDate=6,picker=random,timer=global,joinGracePeriod=7,"
        + "phaseDuration=8,cooldownPeriod=9,minActiveMissions=1,maxActiveMissions=3,accountRequirement=0,missionGiver=26,maxSkippedMissionsPerPhase=27]";
    const string GroupStateText =
        "[id=1,targetType=2,targetId=7,groupPhaseLogId=29,groupId=3,missionId=4,startDate=5,endDate=6,skippedMissions=1]";
    const string PhaseText = "[id=1,groupId=2,startDate=3,endDate=4,missionsCompleted=5,missionsSkipped=6]";
    const string ProgressText =
        "[missionId=1,missionLogId=2,mainMissionLogId=3,groupLogId=28,targetType=2,targetId=7,status=3,remainingTime=60,value=9,completionCounter=31]";
    const string RewardText = "[id=1,name=2,description=3,icon=4,secret=False,type=coins,settings=]";

    /// <summary>An empty message, the version of its frame, the body and the fields as the log shows them.</summary>
    public static TheoryData<Msg, int, string, string> Messages => new()
    {
        {
            new SAddPlayer(), 6, Player + " b8 i9 l10 null b0 l11 l12 i2 l5 l6",
            "info=[uid=7,status=9,name=Ann,rating=1,balance=2,vip=True,admin=False,employee=False,svip=False,icon=,guest=False,game=20,exp=3,personalStatusMsg=,"
            + "showcase=1,2,avatarVersion=4,energy=5,gems=6,tokens=7,stamps=11,booklets=12,levelProgressionSegment=8,avatarFrame=9,clanId=10,clanName=null,clanAvatarId=0,activeGameItems=2]"
        },
        {
            new SPlayerList(), 6, $"""i2 {Player} {Player} i2 b1 b2 i2 i1 i2 i2 l1 "Owls" b2 l1 null b2 i2 l1 l2 i0 l3 l4 null""",
            "players=2"
        },
        { new SPlayerList(), 2, $"i1 {Player}", "players=1" },
        { new SUpdatePlayers(), 2, "s1 i7 i0 l1 l2 l3 s1 l4 i5 l6 l7 l8 l9", "users=1" },
        { new SUpdatePlayers(), 0, "s-1", "users=null" },
        { new SUpdatePlayerShowcaseAcc(), 0, "i1 i7 '1,2'", "entries=1" },
        { new SLpsData(), 0, "i1 b3 b4 i1 s1 i1 d1.5 d2 d3 d4 i1 s1 i500 i0 i3 null i0 i2 b1 l10 b2 l20", "segments=1" },
        { new SLpsData(), 1, "i1 b3 b4 null i1 s1 l5000000000 null null", "segments=1" },
        {
            new SBuddyList(), 5,
            $"""i1 i7 "Ann" i131074 i2 {Friend} {Friend} i0 i2 i1 i2 i3 i4 i2 l1 "Owls" b1 l0 null b0 i2 l1 'de' b2 l0 null b0 i2 i1 l5 null""",
            "addList=1,updateList=2,ignoreList=0"
        },
        { new SBuddyList(), 5, "null null null null null null null", "addList=null,updateList=null,ignoreList=null" },
        {
            new SUpdateBuddy(), 12,
            """i7 "Ann" b1 b0 i2 i3 "Hall" "" "::1" l10 l11 l12 "" i5000 "hi" "4" b0 b0 i1 i2 l3 null b4 l20 'de' b5 i1 l9""",
            "buddyId=7,name=Ann,online=True,vip=False,status=2,serverID=3,room=Hall,specIcon=,inetAddress=::1,onlineSince=10,offlineSince=20,country=de,rating=11,experience=12,"
            + "altName=,port=5000,statusMsg=hi,showcase=4,employee=False,admin=False,avatarVersion=1,avatarFrame=2,activeGameItems=1,clanId=3,clanName=null,clanAvatarId=4,clanGameId=5"
        },
        {
            new SUpdateBuddy(), 8, """i7 "Ann" b1 b0 i2 i3 "Hall" "" "::1" l10 l11 l12 "" i5000 "hi" "4" b0 b0 i1""",
            "buddyId=7,name=Ann,online=True,vip=False,status=2,serverID=3,room=Hall,specIcon=,inetAddress=::1,onlineSince=10,offlineSince=0,country=null,rating=11,experience=12,"
            + "altName=,port=5000,statusMsg=hi,showcase=4,employee=False,admin=False,avatarVersion=1,avatarFrame=0,activeGameItems=null,clanId=0,clanName=null,clanAvatarId=0,clanGameId=0"
        },

        { new SClanInfo(), 0, "b0", "clan=null" },
        {
            new SClanInfo(), 0, $"""b1 l1 i20 "Owls" null b3 i4 b1 'inviteOnly' i1 {Clansman}""",
            "clan=[id=1,gameId=20,name=Owls,description=,avatarId=3,locationId=4,type=inviteOnly,clansmen={[id=5,userId=7,name=Ann,rank=0],}]"
        },
        {
            new SClanCreate(), 0, """b0 b1 l1 i20 "Owls" null b3 i4 b0 null""",
            "statusCode=0,clan=[id=1,gameId=20,name=Owls,description=,avatarId=3,locationId=4,type=null,clansmen=null]"
        },
        { new SClanLeave(), 1, "i7 l1 l2 b3", "statusCode=3,uid=7,clanId=1,clansmanId=2" },
        { new SClanLeave(), 0, "i7 l1 l2", "statusCode=0,uid=7,clanId=1,clansmanId=2" },
        {
            new SClanSetSettings(), 0, """b0 i7 l1 "hoo" b2 i3 b0""",
            "statusCode=0,uid=7,clanId=1,description=hoo,avatarId=2,locationId=3,type=null"
        },
        {
            new CClanSetSettings(), 1, """i7 l1 l2 "hoo" b2 i3 b1 'open' null i0""",
            "uid=7,clanId=1,clansmanId=2,description=hoo,descriptionHash=null,descriptionTimestamp=0,avatarId=2,locationId=3,type=open"
        },

        {
            new SMissions(), 8,
            $"i1 {Mission} i1 {Progress} i2 b1 {Group} b0 i2 b0 b1 {Reward} i0 i1 i21 l22 l23 i1 i24 i25 i2 b1 l26 b27 b0 i1 {GroupState} i2 b1 i8 b0 i1 l28 "
            + $"i2 b1 b1 b0 i1 l29 i1 {Phase} l30 i1 i31 l20 i1 null",
            $$"""missions={{{MissionText}},},missionData={{{ProgressText}},},groups={{{GroupText}},null,},rewards={null,{{RewardText}},},rewardData={},groupData={{{GroupStateText}},},groupPhaseData={{{PhaseText}},},teamId=30,gameId=20"""
        },
        {
            new SMissionInfo(), 8,
            $"b1 {Group} i1 {Mission} i0 i1 {Progress} i1 i21 l22 l23 b1 l26 b27 {GroupState} i1 i24 i25 b1 i8 i1 l28 b1 b1 {Phase} l29 i1 i31 i1 null",
            $$"""group={{GroupText}},groupPhaseData={{PhaseText}},groupData={{GroupStateText}},missions={{{MissionText}},},rewards={},missionData={{{ProgressText}},}"""
        },
        {
            new SMissionRequest(), 8,
            $"b0 l5 b1 b1 {Group} {Phase} {GroupState} i1 {Mission} i0 i1 {Progress} b1 i1 i21 l22 l23 b1 b1 l26 b27 i1 i24 i25 b1 b1 i8 b1 i1 l28 b1 b1 b1 l29 b1 i1 i31 b1 i1 null",
            $$"""statusCode=0,missionGiver=5,missionInfo=[group={{GroupText}},groupPhaseData={{PhaseText}},groupData={{GroupStateText}},missions={{{MissionText}},},rewards={},missionData={{{ProgressText}},}]"""
        },
        { new SMissionRequest(), 8, "b0 l5 b0 b0 b0 b0 b0 b0 b0 b0", "statusCode=0,missionGiver=5,missionInfo=null" },
        {
            new SMissionUpdate(), 0, "i8 l2 l7 l1 l3 l4 l50 l5 l60",
            "updates={[targetType=2,targetId=7,missionId=1,mainMissionLogId=3,action=4,value=50,valueChange=5,remainingTime=60],}"
        },
        { new SMissionClaimReward(), 0, $"b6 b1 {Reward} b0", $"statusCode=6,reward={RewardText},rewardData=null" },
        { new SMissionTeamStandings(), 0, "null", "teams=null" },
        {
            new SMissionEvolvingRoadCfg(), 0, "b1 l1 l2 l3 i1 l3 l4",
            "global=True,startDate=1,endDate=2,currentMissionId=3,ranks={[missionId=3,icon=4],}"
        },

        {
            new SGameShopProducts(), 1, $"""i1 {Product} null i1 l1 s2 "coins.small" """, "rootCategories=1,products=null,realmoneyPrices=1"
        },
        {
            new SGameShopBuy(), 3, $"""i0 l1 l2 l3 i1 {Product} "u" "secret" i1 l1 'gameItem' l2 l3 l4 i5 l6 i7 i8 i9""",
            "reason=0,productId=1,priceId=2,source=3,purchaseUUID=u,paymentToken=***,products=1,lootBoxDrops=1"
        },
        {
            new CGameShopBuy(), 4, """l1 l2 l3 'regular' null "lobby" i0""",
            "categoryTypeId=0,productId=1,priceId=2,source=3,deliveryType=regular,paymentToken=null,location=lobby"
        },
        {
            new CGameShopBuy(), 1, "l1 l2 l3 'mail'",
            "categoryTypeId=0,productId=1,priceId=2,source=3,deliveryType=mail,paymentToken=null,location=null"
        },
        {
            new SInventory(), 6,
            "i2 i5 i100 i6 i200 i2 i1 i2 i0 i1 'dauber' i3 i2 i5 i2 l50 i6 i3 l60 i1 i2 i5 i0 i2 i5 l1 l2 i6 l3 l4 i1 l1 l2 i100 i2 l50",
            "itemsDeprecated=2,items=1,collections=2,components=0,activeItems=1,activeItemsByType=1,collectionsCount=0"
        },
        { new SAddGameItem(), 2, "i1 i2 i3 l4 l5", "itemInstanceId=5,itemId=1,unlockTime=2,level=3,xp=4" },
        { new SUpdateVouchers(), 0, "'stake_manual' l500 i2", "type=stake_manual,value=500,amount=2" },

        {
            new SCustomizationCfg(), 1, """i1 l10 l1 l0 b1 i2 l3 i1 l20 l20 l1 i5 i1 i1 "a" null i0 i2 l7 l8 i1 l10 i1 i7 "x" """,
            "customizationConfigs=1"
        },
        { new SCustomizationPlayerData(), 1, $"i2 l10 b1 l1 l2 i0 i1 l20 {Slot} l11 b0 i2 l10 b1 i1 l20 l77 l11 b0", "data=2" },
        {
            new SCustomizationAddNewPlayerDataGroupResponse(), 1, $"b0 b1 l1 l2 null i1 l20 {Slot} l2 i0 b1 i1 l20 l77",
            "statusCode=0,playerData=[id=1,groupId=2,params=null,customizationSlots=1],groupId=2,gameShopStatus=0"
        },
        {
            new SCustomizationAddNewPlayerDataGroupResponse(), 1, "b4 b0 l2 i0 b0",
            "statusCode=4,playerData=null,groupId=2,gameShopStatus=0"
        },
        { new CCustomizationSetSlotParam(), 0, "l1 l2 i3 null", "groupId=1,slotId=2,paramId=3,paramValue=" },
        {
            new SLootBoxReqInfo(), 0, "b0 l1 i1 l1 i2 i3 i4 i5 b1 l6 i1 l1 b0 i2 i3 i4 i5 l6 l7 i8 l9 'playmoney' l10 l11 l12 l13",
            "statusCode=0,gameItemId=1,lootTables=1"
        },
        {
            new SLootBoxOpen(), 0, "b0 l1 i1 l1 'gameShopProduct' l2 l3 l4 i5 l6 i7 i8 i9",
            "statusCode=0,gameItemInstanceId=1,drops={[itemId=1,itemType=gameShopProduct,valueTotal=2,valueBonus=3,valueLucky=4,rarity=5,stackSize=6,pullsTotal=7,pullsBonus=8,pullsLucky=9],}"
        },

        {
            new SGifts(), 0,
            """i0 i1 i1 l2 l3 l4 f1.5 'supervip' i5 i6 i2 i7 i8 i1 i9 i1 "who" "Ann" b0 b1 l1 l2 l3 f2 'none' i4 i5 f0.5 null i6""",
            "genericGifts={},dailyGift={[missedDailyGifts=1,playerBalance=2,credits=3,bonusCredits=4,bonusMultiplier=1.5,bonusReason=supervip,visitedDays=5,firstSlotDay=6,totalBonusDay=2],},"
            + "dailyGiftError={[errorLangId=9,errorVars={who:[value=Ann,isLangId=False],}],},timedGift=[playerBalance=1,credits=2,bonusCredits=3,bonusMultiplier=2,bonusReason=none,"
            + "visitedDays=4,firstSlotDay=5,frequencyMultiplier=0.5,totalDayPercentage=null,dialogVersion=6]"
        },
        {
            new SGiftSend(), 0, "b0 i1 l7 b1 i2 l7 b1 l1 i2 i3 l4 i5 l6 l7 l8 b0",
            "statusCode=0,giftStatusCodes={7:1,},gifts={7:[id=1,type=2,senderType=3,senderId=4,recipientType=5,recipientId=6,productId=7],8:null,}"
        },
        { new SGiftRequestNotify(), 0, "b0 b1", "gift=null,removed=True" },
        { new CGiftSend(), 0, "i2 l5 l7 l1", "recipients={5,7,},productId=1" },
        { new CFBGiftRequest(), 0, "null i1 'tag' b0", "to=null,itemType=1,uniqueTrackingTag=tag,selectAll=False" },

        {
            new SWOFSettings(), 3, $"""i20 i5 i2 b1 l1 i20 l2 i3 "big" i1 l10 {Sector} b0 i2 b1 i1 l10 i7 b0 i2 b1 b2 l9 b0""",
            "gameId=20,spinCurrencyId=5,wheels={[id=1,gameId=20,type=2,sortId=3,assetName=big,sectors=1,respins=2,doubleOrNothingWheelId=9],null,}"
        },
        {
            new SWOFSettingsLegacy(), 2, $"i20 i1 {Sector} i5 i1 i7",
            "gameId=20,sectors={[id=10,gameId=20,wheelType=classic,sortId=1,type=credits,value=500,subtype=,size=3,weight=4,bonusType=7],},spinCurrencyId=5"
        },
        {
            new SWOFSpinsLegacy(), 2, "i1 'golden' i3 'golden' i4 i5 b6",
            "spins={golden:3,},lastSpinType=golden,lastSpinSectorID=4,lastSpinRespinLeft=6,nextFreeSpinCountdownSec=5"
        },
        {
            new SWOFSpin(), 3, "'w' l1 i2 i3 b4 l5 b1 l6 b7",
            "wheel=w,wheelId=5,spinID=1,sectorID=2,spinsLeft=3,respinLeft=4,doubleOrNothing=True,originalSectorId=6,currentMultiplier=7"
        },
        {
            new SWOFUpdate(), 3, $"""l1 l2 b1 l1 i20 l2 i3 null i1 l10 {Sector} b1 i1 l10 i7 b1 b2 l9""",
            "wheelId=1,spins=2,wheel=[id=1,gameId=20,type=2,sortId=3,assetName=,sectors=1,respins=2,doubleOrNothingWheelId=9]"
        },
        { new SWOFUpdate(), 3, "l1 l2 b0 b0 b0", "wheelId=1,spins=2,wheel=null" },

        {
            new SMailboxNewMail(), 0, """l1 "Hi" "" 'p2p' 'none' null i2 i3 l4 l5 l6 l7 b1""",
            "message=[id=1,title=Hi,body=,type=p2p,subtype=none,icon=,createdDate=2,expirationDate=3,sender=4,recipient=5,rewardSource=6,rewardProductId=7,rewardClaimed=True]"
        },
        { new SMailbox(), 0, "null", "messages=null" },
        { new SMailboxClaimAttachment(), 0, "i1 l1 l2", "responses={[mailId=1,statusCode=2],}" },
        { new CMailboxClaimAttachment(), 0, "i2 l1 l2", "mailIds={1,2,}" },

        { new SCasinoGameMsg(), 0, "s3014 i23 b1 i3 i10 i10 i1 b21 b0 i5", "msg=[id=3014.1,card=h01,handValue=21,nextHand=False,exp=5]" },
        { new SCasinoGameMsg(), 0, "s3015 i1 b0", "msg=[id=3015.0]" },
        {
            new SBlackjackMiniDeal(), 1, $"i2 {SpadeAce} i-1 b11 i-1 b1 b0 b1 i5",
            "hand=2,handValue=11,dealer=null,insurance=True,splitting=False,doublingDown=True,exp=5,droppedComponents=0"
        },
        {
            new SBlackjackMiniResult(), 0, "i0 l5 s2 b0 l0 s0 b0",
            "dealer=0,leftHand=[winnings=5,winType=2,dealerWon=False],rightHand=[winnings=0,winType=0,dealerWon=False]"
        },
        { new CVideoPokerMiniMove(), 0, $"i5 i-1 {SpadeAce} i-1 {SpadeAce} i-1", "pick=5" },
        { new SKenoClubMiniConfig(), 0, "i1 l100 i2 i1 d2.5 null", "bets=1,payoutTable=2" },
        { new SPyramidKenoMiniMove(), 0, "l1 i1 b5 i2 b1", "winnings=1,balls=1,exp=2,lastBallHit=True,droppedComponents=0" },

        {
            new SSlotsConfig(), 0, "b1 b3 i2 null i1 i2 b1 b2 b4 b5 null b6",
            "index=1,numOfVisibleSymbols=3,reels=2,freeSpinSymbol=4,wildSymbol=5,lowSymbols=null,pickerLength=6,bets=null"
        },
        {
            new SSlotsMove04(), 0, Spin + " b1 b0 b2 b3 b4",
            "freeMode=False,freeSpins=1,stop={1,2,3,},specialSymbol=null,anticipation={True,},winLine=null,winLineWinnings={},winSymbol={{0,-1,2,},null,},bet=5,winnings=0,bonus=False,exp=0,"
            + "droppedComponents=0,reelSet=1,wildRespin=False,wildAccCount=2,pickerAccCount=3,freeAccCount=4"
        },
        {
            new SSlotsRestoreMove02(), 2, Spin + " i6 i7 i1 l9 i1 b1 i2 b1 b2",
            "freeMode=False,freeSpins=1,stop={1,2,3,},specialSymbol=null,anticipation={True,},winLine=null,winLineWinnings={},winSymbol={{0,-1,2,},null,},bet=5,winnings=0,bonus=False,exp=6,"
            + "droppedComponents=7,pickerValues=1,picked=1,variantCount=2"
        },

        { new SBoardGame(), 0, "l1 l2 l3 l4 b0 s5", "eventId=1,eventEndDate=2,pathId=3,dicePowerBalance=4,map=null,mapPosition=5" },
        {
            new SBoardGameMove(), 0, $"b12 l1 s2 i1 s3 l4 b5 b6 b1 {Map}",
            "statusCode=12,dicePowerBalance=1,fromMapPosition=2,moves=1,nextMap=[id=1,diceThrowPrice=2,nextMapId=3,tiles=1,lastTileIndex=5,assetName=meadow,tileLayout=ring]"
        },

        {
            new SLeagueTop(), 0,
            """i3 b1 i1 i7 "Ann" i9 b0 "" "de" b0 b1 i2 i8 "Bo" i8 b0 "" "fr" b1 i5 i6 "Cy" i7 b1 l1 "Owls" b2 null null b1""",
            "tops=3,owner=[rank=5,playerId=6,name=Cy,points=7,clan=[id=1,name=Owls,avatarId=2],specIcon=,country=],isCurrentSeason=True"
        },
        {
            new SKnockoutTournamentSettings(), 0, "i1 l1 s20 l2 i3 i4 i5 i6 'testing' i1 l1 l2 l3 'enabled' i2 b0 b1 l1 l2 i3 l4",
            "settings=1"
        },
        {
            new SKnockoutTournament(), 0, """l1 l2 l3 i4 l5 l6 'playing' i1 l1 i2 l3 "Bo" i4 i1 l5 "Cy" l6""",
            "tournament=[id=1,settingsId=2,userId=3,endTime=4,stakeId=5,reward=6,state=playing,roundsHistory={[id=1,points=2,opponentId=3,opponentName=Bo,opponentPoints=4,opponentGrid={[id=5,name=Cy,points=6],}],}]"
        },

        { new SAchievUnlocked(), 0, "i7 null i1 i2", "uid=7,aid=null,index={2,}" },
        { new SAddAchievs(), 0, "i7 i1 i5 i2", "uid=7,achievs={5:2,}" },
        {
            new SAchievementInfo(), 0, Badge + " b0",
            "aid=1,event=payment,name=2,description=3,objective=4,legendarySince=5,secret=7,utime=8,status=testing,imageSmall=9,imageMedium=10,imageLarge=11,category=12,subcategory=13,"
            + "games=1048576,marketContentTyp=none,stock=0,sold=0,price=0,startTime=0,endTime=0,marketCategory=0,marketSubcategory=0,salePrice=0,saleStart=0,saleEnd=0,sortField=0"
        },
        { new SAchievementInfoPack(), 0, $"s2 {Badge} b2 i1 i2 l3 i4 i5 i6 i7 l8 i9 i10 i11 {Badge} b0", "achievs=2" },
        {
            new STutorials(), 1,
            """i1 i1 i2 l3 s4 s5 s6 s7 "login" b8 'testing' b9 i1 i1 b2 'enabled' i1 "text" "x" i1 i5 i1 'disabled' s20 i1 b3""",
            "tutorials=1,tutorialGroups=1"
        },

        {
            new SGachaChests(), 1, "i2 'gold' l1 d1.5 l2 l3 'empty' l0 d0 l0 l0 i2 l4 l0",
            "chests={[type=gold,unlockStartTime=1,booster=1.5,timeAdjustment=2,queuedAt=3,timeLeft=4],[type=empty,unlockStartTime=0,booster=0,timeAdjustment=0,queuedAt=0,timeLeft=0],}"
        },
        {
            new SGachaUnlockChest(), 1, "b1 b2 'wood' l1 d1.5 l2 l3 l4",
            "slotId=1,response=2,chest=[type=wood,unlockStartTime=1,booster=1.5,timeAdjustment=2,queuedAt=3,timeLeft=4]"
        },
        {
            new SGachaOpenChest(), 1, "b0 b1 l2 l3 l4 i1 i5 l6 l7 l8 l9",
            "errorCode=0,slotId=1,money=2,gems=3,experience=4,rewards={[componentId=5,amount=6],},initialMoney=7,initialGems=8,initialXp=9"
        },
        {
            new SGachaOpenChest(), 1, "b0 b1 l2 l3 l4 null l7 l8 l9",
            "errorCode=0,slotId=1,money=2,gems=3,experience=4,rewards=null,initialMoney=7,initialGems=8,initialXp=9"
        },
        {
            new SCollectionInfoPack(), 12,
            """i1 i1 i2 i3 b1 null i1 i1 'dauber' i2 i3 i4 i1 i1 'item' i2 i2 i2 i3 i5 i5 i3 i7 i1 i1 i1 i2 i3 """
            + """i1 i5 i1 i6 i1 'event' i1 i7 d1.5 b2 i1 i8 i1 s9 i1 i1 i2 i3 b4 i1 i1 i1 i5 b6 i1 l10 i1 s11 s20 l12 i1 i1 i2 i1 "a" s3 i1 i2 "b" i1 i0 i1 b1 i1 l500 i1 l1 l2 l3 "c" 'active' i1 l4""",
            "componentsAll=1,gameItemsAll=1,collectionsAll=1,collectionBundlesAll=1,gameItemThemesAll=1,gameItemBundlesAll=1,collectionsAllCount=1,gameItemCategories=1"
        },
    };

    /// <summary>What arrives in another form than it is sent in: the version, the body and the body that is sent for it.</summary>
    public static TheoryData<Msg, int, string, string> Corrected => new()
    {
        // Later fields of some records only, of all whatever the count says, or of none, which drops the list.
        { new SPlayerList(), 3, $"i2 {Player} {Player} i1 b5", $"i2 {Player} {Player} i2 b5 b0" },
        { new SPlayerList(), 5, $"i1 {Player} i1 b5 i1 i1 null", "null null null null" },
        { new SBuddyList(), 2, $"i0 i2 {Friend} {Friend} i0 i7 i1 i2 i3 i4", $"i0 i2 {Friend} {Friend} i0 i2 i1 i2 i3 i4" },
        { new SMissions(), 1, $"i1 {Mission} i0 i0 i0 i0 null", "null i0 i0 i0 i0 null" },
        // Absent records may have an empty map of additions.
        { new SCustomizationPlayerData(), 1, "i1 l5 b0 i1 l5 b1 i0", "i1 l5 b0 i1 l5 b0" },
        { new SWOFSettings(), 3, "i20 i5 i1 b0 i1 b1 i0 i0", "i20 i5 i1 b0 i1 b0 i1 b0" },
        // Updates of eight values each; what is left over counts for nothing.
        { new SMissionUpdate(), 0, "i12 l258 l7 l1 l3 l4 l50 l5 l4294967297 l1 l2 l3 l4", "i8 l2 l7 l1 l3 l4 l50 l5 l1" },
        { new SMissionUpdate(), 0, "i-7", "i0" },
        { new SMissionUpdate(), 0, "i-8", "i-8" },
        // Keys and values that come twice.
        { new SStatistics(), 0, """i7 b1 "" i2 i1 "a" i1 "b" """, """i7 b1 "" i1 i1 "b" """ },
        { new SMissions(), 0, $"i1 {Mission.Replace("i2 l5 l7", "i3 l5 l5 l7")} i0 i0 i0 i0", $"i1 {Mission} i0 i0 i0 i0" },
        {
            new SCollectionInfoPack(), 0, "i0 i0 i1 i1 'item' i4 i5 i1 i1 i2 i2 i2 i9 i3 i3 i2 i4 i4 i7 i0",
            "i0 i0 i1 i1 'item' i3 i2 i4 i4 i5 i1 i1 i9 i3 i3 i7 i0"
        },
        // Names that nobody knows.
        { new SWOFSpinsLegacy(), 2, "i2 'tin' i1 'Golden' i2 '4' i0 i0 b0", "i1 'unknown' i2 'unknown' i0 i0 b0" },
        { new SGachaNewChest(), 1, "b1 null b1 l5", "b1 'empty' b1 l5" },
        { new SAchievementInfoPack(), 0, "s-5", "s0" },
    };

    [Theory, MemberData(nameof(Corrected))]
    public void A_message_is_understood_as(Msg message, int version, string body, string understood)
    {
        message.read(new NetBinaryReader(Wire.Bytes((sbyte)version, Wire.Parse(body))));
        Assert.Equal(Wire.Parse(understood), Frames.Write(message)[(Frames.HeaderLength + 1)..]);
    }

    public static TheoryData<Msg, int, string, string> Refused => new()
    {
        { new SPlayerList(), 3, $"i1 {Player} i2 b1 b1", "More additions than records" },
        { new SBuddyList(), 2, "i0 null i0 i0", "absent list" },
        { new SMissions(), 2, $"i0 i0 i2 b1 {Group} b0 i0 i0 i0 i0 i2 b1 l1 b1 b1 l1 b1", "absent record" },
        { new SMissionRequest(), 1, "b0 l5 b0 b1 i0", "absent record" },
        { new SInventory(), 4, "i1 i5 i100 i0 i0 i0 i1 i6 i2 l50", "unknown key: 6" },
        { new SCustomizationPlayerData(), 1, "i0 i1 l5 b0", "unknown key: 5" },
        { new SCustomizationPlayerData(), 1, "i1 l5 b0 i1 l5 b1 i1 l1 l1", "absent record" },
        { new SWOFUpdate(), 3, "l1 l2 b0 b0 b1 b1 l1", "absent record" },
        { new SClanInfo(), 0, "b1 l1 i20 null null b3 i4 b1 'Open' null", "no member" },
        { new SUpdateVouchers(), 0, "null l1 i1", "no member" },
        { new SGifts(), 0, "i0 i1 i1 l2 l3 l4 f1 'gold' i5 i6 null i0 b0", "no member" },
        { new SGifts(), 0, "i0 i0 i1 i1 i1 null null b0 b0", "Absent key" },
        { new STutorials(), 0, "i0 i1 i5 i5 'off' s20", "no member" },
        { new SCollectionInfoPack(), 3, "i0 i1 i1 null i2 i3 i4 i0 i0 i1 i0 i1 i0 i1 'lost'", "no member" },
        { new SAchievementInfo(), 0, Badge.Replace("i1 b2", "i1 b4") + " b0", "No enum const Achievement.Event.4" },
        { new SAchievementInfo(), 0, Badge + " b-1", "No enum const Achievement.MarketContentType.-1" },
        { new SCasinoGameMsg(), 0, "s3014 i23 b1 i8 i2 i2 i0 b1 b0 i0", "No such card" },
        { new SCasinoGameMsg(), 0, "s3014 i23 b1 i0 i16 i2 i0 b1 b0 i0", "No such card" },
        { new SMailboxClaimAttachment(), 0, "i65537", "Size: 65537" },
    };

    [Theory, MemberData(nameof(Refused))]
    public void A_message_that_contradicts_itself_is_refused(Msg message, int version, string body, string why) =>
        Assert.Contains(why, Assert.ThrowsAny<Exception>(() => Read(message, version, body)).Message);

    public static TheoryData<Msg, string> Filled => new()
    {
        {
            new CClanCreate("Owls", "h1", 5, "hoo", "h2", 6, 1, 2, Clan.Type.closed), """ "Owls" "h1" i5 "hoo" b1 i2 b1 'closed' "h2" i6 """
        },
        { new CGameShopBuy { deliveryType = (DeliveryType)7 }, "l0 l0 l0 '7' null null i0" },
        { new SAchievementInfo(new Achievement { status = (Achievement.Status)4 }), "i0 b0 i0 i0 i0 i0 i0 i0 l0 b-1 i0 i0 i0 i0 i0 l0 b0" },
        { new CCasinoGameMsg { msg = new Msg.LongM(3508, 500) }, "s4 i11 b0 s3508 l500" },
        { new SBlackjackMiniResult(), "null l0 s0 b0 l0 s0 b0" },
        { new SGachaUnlockChest(), "b0 b0 'empty' l0 d0 l0 l0 l0" },
    };

    [Theory, MemberData(nameof(Filled))]
    public void A_filled_message_is_sent_as(Msg message, string body) =>
        Assert.Equal(Wire.Parse(body), Frames.Write(message)[(Frames.HeaderLength + 1)..]);

    [Theory, MemberData(nameof(Messages))]
    public void A_message_is_read_logged_and_written_back(Msg message, int version, string body, string log)
    {
        byte[] bytes = Read(message, version, body);
        Assert.Equal("," + log, message.ToString());
        Assert.Equal(bytes, Frames.Write(message)[Frames.HeaderLength..]);
    }

    static byte[] Read(Msg message, int version, string body)
    {
        byte[] bytes = Wire.Bytes((sbyte)version, Wire.Parse(body));
        var reader = new NetBinaryReader(bytes);
        message.read(reader);
        Assert.Equal(0, reader.Remaining);
        return bytes;
    }
}
