import { WarData } from '../../battle/WarData';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_BOSS, UI_ID_VIP } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { linkButton } from '../../core/ui/SignButton';
import { helpButton, lacquer, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { type Guided, UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRender, ItemCell } from '../../widgets/goods/itemCells';
import { GgzjRwPanel } from '../../widgets/modes/GgzjRwPanel';
import { visit } from '../../widgets/visit';
import { BossCard, bossCard, bringFigures, CARD, cardList } from './BossCard';
import { BossData } from './BossData';
import { BossInfoEvent, BossMopInfoEvent } from './BossEvents';
import { BossSaoDangPanle } from './BossSaoDangPanle';
import { SWEEPS } from './rules';
import { bossUnit, type SingleBossVo } from './tables';

/** Pixels between two rows of cards. */
const ROW_GAP = 6;
/** Most pixels that the cards grow on a higher screen. */
const MOST_GROWTH = 130;
/** Least visible height of the last row. If less of it would be visible, the rows above grow instead. */
const LEAST_SEEN = 60;
const NOTHING = 100126 /* 没有可以扫荡的首… */;

const SingleBossRenderSkin = skin(
  'SingleBossRenderSkin',
  CARD,
  bossCard,
  group(
    'lower',
    { touchThrough: true },
    list('list as rewards', {
      x: 18,
      y: 172,
      scaleX: 0.67,
      scaleY: 0.67,
      itemRenderer: () => BossRender,
      layout: row({ hgap: 6 }),
    }),
    helpButton('btn1 as helpBtn', { x: 20, y: 112, width: 50, height: 50 }),
    button('btn as fightBtn', { x: 18, y: 238, width: 260, height: 60 }),
  ),
);

/** A boss that the player fights alone. */
export class SingleBossRender extends skinned(BossCard<SingleBossVo>, SingleBossRenderSkin) {
  protected refresh(): void {
    const { id, num = this.data.time, open_level, reward_show, monster_group } = this.data;
    const isOpen = RoleData.instance.level >= open_level;
    const state = !isOpen ? 'closed' : num <= 0 ? 'beaten' : this.isSwept ? 'open' : 'due';
    this.showBoss(bossUnit(monster_group), id, state);
    this.rewards.dataProvider = getRewards(reward_show);
    this.offer(getLanguage(this.isSwept ? 1001802 /* 扫荡 */ : 1001801 /* 挑战 */), isOpen ? undefined : open_level);
    this.fightBtn.kind = state === 'due' ? 'main' : 'second';
    this.fightBtn.enabled = isOpen && num > 0;
  }

  override grow(more: number): void {
    super.grow(more);
    this.lower.y = more;
  }

  /** Whether the player can sweep the boss in place of fighting it. */
  get isSwept(): boolean {
    return RoleData.instance.level >= SWEEPS.level && this.data.isBeaten;
  }
}

const SingleBossPanelSkin = skin(
  'SingleBossPanelSkin',
  { ...SCREEN, touchThrough: true },
  scrollList('bar0 as cardsBar', 'list0 as cards', {
    ...cardList,
    bottom: TABS + 84,
    itemRenderer: () => SingleBossRender,
  }),
  lacquer(
    { bottom: TABS, height: 84 },
    button('btn1 as sweepAllBtn', { centerX: 0, y: 10, width: 260, kind: 'second', textId: 1001819 /* 一键扫荡 */ }),
    label('lb as sweepHint', {
      look: 'body',
      x: 22,
      y: 26,
      width: 380,
      fit: true,
      textId: 1001817 /* 60级或贵族2可… */,
    }),
    linkButton('note', { x: 430, y: 22, width: 160, textId: 1001821 /* 去充值 */ }),
  ),
);

/** Bosses that each player fights alone. */
export class SingleBossPanel extends skinned(UIPanel, SingleBossPanelSkin) {
  /** In this lesson, the player may fight any boss, and tap either its button or its picture. */
  override guided: Guided = {
    free: () => this.cards,
    means: () => this.cards.cellsOf(SingleBossRender).find(({ fightBtn }) => fightBtn.enabled)?.fightBtn,
  };
  private more = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.cardsBar.bars = false;
    bringFigures(this, this.cardsBar, this.cards);
    this.watch(BossData.instance, ['singleupdate'], this.refresh);
    this.display(RoleData.instance, ['level', 'vip'], this.showFoot);
    this.cards.on(TAP, (tap: Touch) => this.tapped(tap));
    this.sweepAllBtn.on(TAP, () => this.sweepAll());
    this.note.on(TAP, () => visit(`1,${UI_ID_VIP},0`));
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossInfoEvent());
    tellFeatures('guideStep', Guides.soloBosses, 1);
  }

  /** Shows the button that sweeps all bosses. Until the player has it, a hint stands there. */
  private showFoot(): void {
    const { level, vip } = RoleData.instance;
    const sweeps = level >= SWEEPS.level || vip >= SWEEPS.vip;
    this.sweepAllBtn.visible = sweeps;
    this.sweepHint.visible = !sweeps;
    this.note.visible = !sweeps && Main.showGold;
  }

  private refresh(): void {
    const bosses = BossData.instance.updateBoss();
    this.cards.dataProvider = bosses;
    const { height } = this.cardsBar;
    const seen = height / (CARD.height + ROW_GAP);
    const isTorn = (seen % 1) * CARD.height < LEAST_SEEN;
    const rows = Math.min(Math.ceil(bosses.length / 2), isTorn ? Math.floor(seen) : Number.POSITIVE_INFINITY);
    const room = Math.floor(height / rows) - CARD.height - ROW_GAP;
    const more = Math.min(MOST_GROWTH, Math.max(0, room));
    if (!more && !this.more) return;
    this.more = more;
    for (const card of this.cards.cellsOf(SingleBossRender)) card.grow(more);
    this.cards.arrange();
  }

  private tapped(tap: Touch): void {
    const card = closest(tap.target, SingleBossRender);
    if (!card) return;
    const { id, reward_show } = card.data;
    // “首领奖励” “击杀奖励”
    if (tap.target === card.helpBtn) GgzjRwPanel.instance.show(reward_show, getLanguage(1001809), getLanguage(1001808));
    else if (closest(tap.target, ItemCell)) showTappedItem(tap);
    else if (!card.fightBtn.enabled) return;
    else if (card.isSwept) MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossMopInfoEvent({ id, refresh: true }));
    else {
      assign(WarData.instance, { warType: Wars.soloBoss, warMode: id });
      SceneManager.instance.showScene(SCENE_ID_WAR);
      tellFeatures('guideStep', Guides.soloBosses, 2);
    }
  }

  private sweepAll(): void {
    const { level } = RoleData.instance;
    const due = BossData.instance
      .updateBoss()
      .filter(({ isBeaten, num = 0, open_level }) => isBeaten && num > 0 && open_level < level);
    if (due.length) BossSaoDangPanle.instance.show(due);
    else ErrorCode.addCode(NOTHING);
  }
}
