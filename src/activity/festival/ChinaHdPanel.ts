/*
 * Shows the part of the hill around the player's next layer and leads to its fights, sweeps,
 * ranking and rewards. `show` asks the server for the progress; the answer lands in `ChinaHdData`,
 * and a change of its `update` counter makes the panel draw the lanterns, the tries and the first
 * climber. Taps on a lantern pass through `begin`, which checks the event and the tries before it
 * opens the card panel or the sweep panel. The ranking is drawn from the stored list at once and
 * again when a fresh one arrives.
 */
import { Attempts } from '../../config/attempts';
import { Boards } from '../../config/boards';
import { Halls } from '../../config/halls';
import { HDRankRewardDefinition } from '../../config/tables/HDRankRewardDefinition';
import { UI_ID_CHINAHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { clockWell, lacquer, plusButton, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { area, button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { RankPop } from '../../widgets/ranks/RankPop';
import type { Ranked } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { ActivityData } from '../hub/ActivityData';
import { ChinaHdData, type firstInfo } from './ChinaHdData';
import { ChinaHdEvent, ChinaHdPHEvent } from './ChinaHdEvents';
import { ChinaLuckPanel } from './ChinaLuckPanel';
import { ChinaOffPanel } from './ChinaOffPanel';
import { ChinaSaoDangPanle } from './ChinaSaoDangPanle';
import { STEPS_SHOWN } from './rules';

/** Places of the lanterns, the lowest first. */
const places = [
  [108, 627],
  [247, 492],
  [432, 413],
  [42, 312],
  [241, 160],
];

/** Number of lantern shapes. */
const LANTERNS = 5;

const ChinaRenderSkin = skin(
  'ChinaRenderSkin',
  { width: 172, height: 176, touchThrough: true },
  veil('lb', { x: 16, y: 118, width: 140 }),
  button('btn', { x: 26, y: 54, width: 120, height: 56, kind: 'claim', textId: 1005805 /* 扫荡 */ }),
  area('fight', { x: 36, y: 14, width: 100, height: 100, touchChildren: false }),
  image('plaqueImg', {
    source: 'kit_json.plaqueRed',
    x: 20,
    y: 4,
    width: 132,
    height: 40,
    touchEnabled: false,
  }),
  label('nextLb', {
    look: 'body',
    x: 20,
    y: 10,
    width: 132,
    align: 'center',
    fit: true,
    textId: 1005826 /* 当前层 */,
  }),
);

/** A lantern on the hill. It is lit when the player has won its fight. */
export class ChinaRender extends skinned(ListRenderer<number>, ChinaRenderSkin) {
  protected override isPlace = true;

  /**
   * Draws the lantern by comparing its layer with the next one to climb. At level 7, layer 6 is
   * won and gets `denglong1`, layer 7 is next and gets `denglong3`, and layer 8 is still ahead and
   * gets `denglong2`. The remainder by LANTERNS picks the shape, so layers 6 to 10 use `daiji1` to
   * `daiji4` and then `daiji0`.
   */
  protected refresh(): void {
    const { level } = ChinaHdData.instance;
    const layer = this.data;
    const isNext = layer === level;
    UIUtil.showMc(this, `denglong${layer < level ? 1 : isNext ? 3 : 2}`, {
      name: 'lantern',
      x: 86,
      y: 4,
      index: 0,
      animation: `daiji${layer % LANTERNS}`,
    });
    this.lb.text = layer;
    // Only the layer right below the next one can be swept: at level 7 that is layer 6.
    this.btn.visible = layer === level - 1;
    this.fight.visible = this.plaqueImg.visible = this.nextLb.visible = isNext;
    UIUtil.showMc(this.fight, isNext ? 'gongjitexiao' : '', { name: 'swords', x: 50, y: 50 });
  }
}
const chinaRender = part(ChinaRender);

const topButton = <N extends string>(name: N, x: number, textId: number) =>
  button(name, { x, y: 108, width: 122, height: 56, kind: 'second', textId });

/**
 * The skin reads `places[k]` for each of STEPS_SHOWN steps, so `places` needs at least that many
 * entries.
 */
const ChinaHdPanelSkin = skin(
  'ChinaHdPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '256_bg_jpg', centerY: 0, touchEnabled: false }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 0, height: 1136, touchThrough: true },
    each('render', STEPS_SHOWN, (k) => chinaRender({ x: places[k][0], y: places[k][1] })),
  ),
  lacquer(
    { x: 12, y: 104, width: 224, height: 92 },
    image('pic', { x: 10, y: 8, width: 76, height: 76 }),
    label('nameLb', { look: 'note', x: 92, y: 10, width: 114, fit: true }),
    label('firstClimber', { look: 'body', size: 20, x: 92, y: 36, width: 114, fit: true }),
    label('lv', { look: 'gain', size: 20, x: 92, y: 60, width: 114, fit: true }),
  ),
  topButton('rankingBtn', 246, 1005811 /* 排行 */),
  topButton('recordBtn', 376, 1005812 /* 奖励 */),
  topButton('ruleBtn', 506, 1005824 /* 规则 */),
  lacquer(
    { left: 12, right: 12, bottom: ABOVE_TABS - 4, height: 56 },
    label('triesLb', { look: 'body', x: 20, y: 15, width: 152, fit: true }),
    plusButton('buyBtn', { x: 176, y: 6, width: 44, height: 44 }),
    clockWell('timeLb', { right: 14, y: 11, width: 236 }),
  ),
);

/**
 * Turns a climber's record into a row for the shared ranking popup, with the server number as the
 * note and the highest layer as the value.
 */
const rankedOf = ({ rank, name, sid, acsendLayer, picture }: firstInfo): Ranked => ({
  rank,
  name,
  note: `S${sid}`,
  value: getLanguage(1005830 /* {0}层 */, acsendLayer),
  picture,
});

/** Five layers of the hill, the first player at the top, and the tries that are left. */
export class ChinaHdPanel extends skinned(UIPanel, ChinaHdPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const data = ChinaHdData.instance;
    this.watch(data, ['update'], this.update);
    // A sweep changes the tries but not the layers, so only the label is written anew.
    this.watch(data, ['tiaozhNum'], this.showTries);
    // The popup is shared and may be closed before the answer comes. Without the check on
    // `parent`, a late answer would open it again.
    this.watch(data, ['phupdate'], () => RankPop.instance.parent && this.showRanking());
    for (const part of [this.rankingBtn, this.pic]) {
      part.on(TAP, () => {
        // Shows the last known ranking without waiting. The answer to the event then raises
        // `phupdate`, which fills the open popup with the new list.
        this.showRanking();
        MvcEventDispatcher.dispatch(UI_ID_CHINAHUODONG, new ChinaHdPHEvent());
      });
    }
    this.recordBtn.on(TAP, () =>
      RewardTiers.instance.show(
        getLanguage(1005812 /* 奖励 */),
        HDRankRewardDefinition.instance.getListVo(Boards.climbing).map(tierOf),
        `${getLanguage(1005819 /* 按登上的层数排名 */)}　${getLanguage(1005814 /* 活动结束时按名次… */)}`,
      ),
    );
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005831 /* 1. 每层一战，… */));
    this.buyBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.climbing)));
    // The handlers pass no layer on. They don't need to, because `fight` and `btn` are each
    // visible on one lantern at most.
    for (const lantern of this.lanterns) {
      lantern.fight.on(TAP, () => this.begin(() => ChinaLuckPanel.instance.show()));
      lantern.btn.on(TAP, () => this.begin(() => ChinaSaoDangPanle.instance.show()));
    }
  }

  /**
   * Finds the parts that the skin made as `render0`, `render1` and so on. It counts by `places`,
   * so that list and STEPS_SHOWN must have the same length, or some names would lead to nothing.
   */
  private get lanterns(): ChinaRender[] {
    return places.map((_, k) => this[`render${k}`]);
  }

  override show(): void {
    super.show();
    const { endTime } = ActivityData.instance.actList[Halls.climbing] ?? {};
    countDays(this.timeLb, endTime, { before: 1005803 /* 剩余 */, over: 1005829 /* 已结束 */ });
    // Before the first answer the level is 0 and the lanterns have no layer to show, so they stay
    // hidden. On a later visit the last known hill is seen until the new answer arrives.
    for (const lantern of this.lanterns) lantern.visible = ChinaHdData.instance.level > 0;
    MvcEventDispatcher.dispatch(UI_ID_CHINAHUODONG, new ChinaHdEvent());
  }

  /** Runs something that needs a try, if the player has one and the event is on. */
  private begin(run: () => void): void {
    // Ends without a message when `getState1` gives a truthy state, whereas a player without tries
    // is told so.
    if (ActivityData.instance.getState1(Halls.climbing)) return;
    if (ChinaHdData.instance.triesLeft > 0) run();
    else ErrorCode.addCode(Codes.noAttempts);
  }

  private showTries(): void {
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.climbing);
    this.triesLb.text = getLanguage(1005802 /* 挑战次数 {0}… */, ChinaHdData.instance.triesLeft, base_num);
  }

  /**
   * Draws everything that depends on the server's answer. The tries are written even while the
   * level is still 0; the rest waits for a level.
   */
  private update(): void {
    this.showTries();
    const { level, fristVo, passed } = ChinaHdData.instance;
    if (!level) return;
    if (passed) ChinaOffPanel.instance.show(passed, level);
    // Cleared once the news has been shown, so that the next redraw doesn't open the panel again.
    ChinaHdData.instance.passed = 0;
    // After the last fight the level can lie above the top. With a top of 50 and a level of 51,
    // the limit keeps layers 46 to 50 in view instead of starting a group that doesn't exist.
    const next = Math.min(level, ChinaHdData.top);
    // The first layer of the group that holds `next`. With five steps, layer 7 gives 7 - (6 % 5) =
    // 6, so 6 to 10 are shown; layer 5 gives 5 - 4 = 1, and layer 6 starts its own group.
    const first = next - ((next - 1) % STEPS_SHOWN);
    for (const [k, lantern] of this.lanterns.entries()) {
      lantern.visible = true;
      lantern.data = first + k;
    }
    setHero1(this.pic, fristVo?.picture ?? 0);
    this.pic.alpha = fristVo ? 1 : 0.35;
    this.nameLb.text = fristVo ? getLanguage(1005827 /* 首位登… */) : getLanguage(1005828 /* {0}… */, ChinaHdData.top);
    // With a first climber the label is the top one of three lines. Without one it stands alone
    // and moves down to the middle of the box.
    this.nameLb.y = fristVo ? 10 : 34;
    this.firstClimber.text = fristVo ? `S${fristVo.sid} ${fristVo.name}` : '';
    this.lv.text = fristVo?.acsendLayer;
  }

  private showRanking(): void {
    const { phlist, mayVo } = ChinaHdData.instance;
    // A missing rank or a rank of 0 means that the player isn't listed, so there is no row of
    // their own.
    const ownRow = mayVo?.rank ? { ...rankedOf(mayVo), most: 100 } : undefined;
    RankPop.instance.show(getLanguage(1005811 /* 排行 */), phlist.map(rankedOf), ownRow, {
      note: 1005820 /* 登得越高，名次越… */,
      place: 1005813 /* 名次 */,
      value: 1005815 /* 层数 */,
      nobody: 1005823 /* 尚未上榜 */,
    });
  }
}
