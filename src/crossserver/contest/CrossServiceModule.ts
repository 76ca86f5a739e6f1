/*
 * Builds the contest window: one frame with four tabs, whose surrounding buttons, link and chat
 * sign change with the tab. Module.curIdx is the state that ties it together, as the tables of
 * rewards, rules and link places are all looked up with it. A tap on a tab passes through onList,
 * which may refuse it, while showPanel sets the controls around the panel. Server data isn't
 * passed in by callers: the watchers set up in childrenCreated rerun the matching show method when
 * a watched field changes.
 */
import { Boards } from '../../config/boards';
import { Functions } from '../../config/functions';
import { HDRankRewardDefinition } from '../../config/tables/HDRankRewardDefinition';
import { UI_ID_BAOWU, UI_ID_CHAT, UI_ID_CROSSSERVICE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN, wayLabel } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BaoWuData } from '../../growth/treasures/BaoWuData';
import { RoleData } from '../../player/RoleData';
import { LiaoTianData } from '../../social/chat/LiaoTianData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { Module } from '../../widgets/Module';
import { RankPop } from '../../widgets/ranks/RankPop';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { sceneSign } from '../../widgets/SceneSign';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { CrossRankEvent } from './ContestEvents';
import { CrossSelectPanel } from './CrossSelectPanel';
import { type CrossRankVo, CrossServiceData } from './CrossServiceData';
import { CrossShopPanel } from './CrossShopPanel';
import { CrossFinalPanel } from './final/CrossFinalPanel';
import { SeatPhases } from './rules';
import { CrossAllPanel } from './seats/CrossAllPanel';
import { CrossAllRzhPanel } from './seats/CrossAllRzhPanel';

/**
 * These numbers are also the row numbers of boards and rules and the keys of LINK, so renumbering
 * a tab means moving its rows too.
 */
const Tabs = { preliminary: 0, final: 1, seats: 2, shop: 3 } as const;
/**
 * Rewards by tab: the ranking that they are for, its title and a note. Below them the rules by tab: the text, its
 * parts, and a title.
 */
const boards = [
  [Boards.preliminary, 1005219 /* 预选 */, 1005221 /* 周六零点按名次发… */],
  [Boards.final, 1005220 /* 决赛 */, 1005261 /* 决赛结束后，奖励… */],
  [Boards.seats, 1007400 /* 论剑 */, 1007414 /* 论剑结束时仍坐在… */],
];
/**
 * Neither this table nor boards has a row for the shop, index 3. Destructuring a missing row would
 * throw, so both rely on showPanel hiding rwBtn and ruleBtn on that tab.
 */
const rules: [text: number, parts: number, title?: number][] = [
  [1005241 /* 一 对手来自各个… */, 5],
  [1005247 /* 一 每周六{0}… */, 5],
  [1007421 /* 一 每晚19:0… */, 0, 1007422 /* 天下论剑 */],
];
/** Place of the link to the treasures, by tab. */
const LINK: Record<number, number> = { [Tabs.preliminary]: 206, [Tabs.shop]: 121 };

/**
 * The buttons stand 80 apart (380, 460, 540) and are 78 wide, which leaves a gap of 2. Two of them
 * share x 380, which works because rankBtn shows only on the preliminary and recordBtn only on the
 * seats.
 */
const small = { kind: 'second', y: 116, width: 78, height: 58 } as const;

const CrossServiceModuleSkin = skin(
  'CrossServiceModuleSkin',
  SCREEN,
  button('rankBtn', { ...small, x: 380, textId: 1005811 /* 排行 */ }),
  button('recordBtn', { ...small, x: 380, textId: 1007402 /* 战报 */ }),
  button('rwBtn', { ...small, x: 460, textId: 1003302 /* 奖励 */ }),
  button('ruleBtn', { ...small, x: 540, textId: 1007403 /* 规则 */ }),
  wayLabel('wayLink', { right: 20, width: 106, textId: 1005254 /* 宝物 */ }),
  sceneSign('btn', { up: '240_json.chat', centerX: 0, bottom: 222, width: 88, height: 72 }),
);

/** The contest of all game servers: the preliminary, the final, the seats on the mountain, and the shop. */
export class CrossServiceModule extends skinned(Module, CrossServiceModuleSkin) {
  override title = 'wz_json.33' /* 跨服 */;
  override PanelList = [new CrossSelectPanel(), new CrossFinalPanel(), new CrossAllPanel(), new CrossShopPanel()];
  override dataList = [
    { idx: Tabs.preliminary, txt: 1005219 /* 预选 */ },
    { idx: Tabs.final, txt: 1005220 /* 决赛 */ },
    { idx: Tabs.seats, txt: 1007400 /* 论剑 */, fun: Functions.seats },
    { idx: Tabs.shop, txt: 1002700 /* 商店 */ },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const contest = CrossServiceData.instance;
    this.watch(contest, ['update'], this.showNotes);
    this.watch(HongDianData.instance, ['update'], this.showNotes);
    // A popup without a parent isn't on screen. Without this test, a ranking that arrives after
    // the player has closed the popup would open it again, because showRanking calls show.
    this.watch(contest, ['rankUpdate'], () => RankPop.instance.parent && this.showRanking());
    this.watch(LiaoTianData.instance, ['liaotianWduChange'], this.showUnread);
    // A new day may bring another final, and places can be liked again.
    this.watch(RoleData.instance, ['updateInfo'], this.showPanel);
    this.rankBtn.on(TAP, () => {
      // The popup opens at once with the ranking held so far. When rankUpdate changes later, the
      // watcher above fills it again with the new rows.
      MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossRankEvent());
      this.showRanking();
    });
    this.recordBtn.on(TAP, () => CrossAllRzhPanel.instance.show());
    this.rwBtn.on(TAP, () => {
      // On tab 2, for example, this picks Boards.seats with title 1007400 and note 1007414, and
      // each definition of that board becomes one tier.
      const [board, title, note] = boards[Module.curIdx];
      const tiers = HDRankRewardDefinition.instance.getListVo(board).map(tierOf);
      RewardTiers.instance.show(getLanguage(title), tiers, getLanguage(note), getLanguage(1001810 /* 排名奖励 */));
    });
    this.ruleBtn.on(TAP, () => {
      // The first two rows have no title, so the panel receives undefined for it there.
      const [text, parts, title] = rules[Module.curIdx];
      RulePanel.instance.show(text, parts, title ? getLanguage(title) : undefined);
    });
    this.wayLink.on(TAP, () => {
      // The flag is set before the visit, so that it already holds when the other window opens.
      BaoWuData.instance.baoBol = true;
      visit(`1,${UI_ID_BAOWU},0`);
    });
    this.btn.on(TAP, () => {
      if (isOpen(Functions.chat)) LiaoTianData.instance.time = 0;
      visit(`1,${UI_ID_CHAT},0`);
    });
  }

  /** Opens a tab. Players who can't take part in the open battle for seats are told so. */
  override onList(tap?: Touch): void {
    // Without a tap isSeats is undefined, and the call goes straight to the base class.
    const { allType, status } = CrossServiceData.instance;
    const isSeats = tap && closest(tap.target, TabRender)?.data.idx === Tabs.seats;
    // The tap is refused only if the feature is open, the phase is SeatPhases.open and status is 0
    // or absent. With status 1 the tab opens; with the feature still closed, the base class deals
    // with the tap.
    const isShut = isSeats && isOpen(Functions.seats) && allType === SeatPhases.open && !status;
    if (isShut) ErrorCode.addCode(Codes.seatsClosed);
    else super.onList(tap);
  }

  /**
   * The base class runs first, because the tab is read from Module.curIdx afterwards; index may be
   * absent and isn't used here.
   */
  override showPanel(index?: number): void {
    super.showPanel(index);
    const tab = Module.curIdx;
    this.rankBtn.visible = tab === Tabs.preliminary;
    this.recordBtn.visible = tab === Tabs.seats;
    this.rwBtn.visible = this.ruleBtn.visible = tab !== Tabs.shop;
    this.btn.visible = tab === Tabs.final;
    // The test is for the key, so tab 0 counts as well. Tab 3 puts the link at y 121, while tab 1
    // hides it and its y of 0 doesn't matter.
    this.wayLink.visible = tab in LINK;
    this.wayLink.y = LINK[tab] ?? 0;
    this.showNotes();
    this.showUnread();
  }

  /**
   * Only the preliminary can carry a note; the other tabs are passed false, which also clears what
   * a reused cell may have shown.
   */
  private showNotes(): void {
    for (const tab of this.tabList.cellsOf(TabRender)) {
      tab.show(tab.data.idx === Tabs.preliminary && CrossServiceData.instance.canNote);
    }
  }

  /**
   * Runs on the other tabs as well, where the sign is hidden, so the count is already current when
   * the final is opened.
   */
  private showUnread(): void {
    this.btn.count = LiaoTianData.instance.getLiaotianWduNum();
    this.btn.note.visible = LiaoTianData.instance.singleBol;
  }

  private showRanking(): void {
    const { rankList, myRank } = CrossServiceData.instance;
    // Serves both the rows of the list and the player's own row. The defaults are for myRank,
    // whose fields may be absent. A player with sid 3 and score 120 gets the note "s3" and a value
    // with 120 in it.
    const ranked = ({ rank = 0, playerName = '', sid, score = 0, pictureId }: Partial<CrossRankVo>) => ({
      rank,
      name: playerName,
      note: `s${sid}`,
      value: getLanguage(1005224 /* 积分{0} */, score),
      picture: pictureId,
    });
    // The own row is left out while the rank is absent or 0, that is, before the player is placed.
    RankPop.instance.show(
      getLanguage(1005219 /* 预选 */),
      rankList.map(ranked),
      (myRank.rank ?? 0) > 0 ? ranked(myRank) : undefined,
      { note: 1005260 /* 周六零点前，积分… */, place: 1005222 /* 名次 */, name: 1005223 /* 主公 */ },
    );
  }
}
