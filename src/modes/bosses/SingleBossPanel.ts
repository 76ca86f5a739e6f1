/*
 * Lists the bosses that each player fights alone and lets the player fight them, or sweep those
 * already beaten, singly or in a row. The panel requests the data when it opens and takes the list
 * from BossData.updateBoss when singleupdate changes. Each card works out from the player's level
 * and the tries left whether its boss is closed, beaten or due, and whether its button fights or
 * sweeps. The panel's tap handler reads that same state off the card to choose between a request
 * for a sweep and a change to the war scene.
 */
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
import { filling, helpButton, lacquer, SCREEN, scrollList, TABS, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { RoleData } from '../../player/RoleData';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { BossRender, ItemCell } from '../../widgets/goods/itemCells';
import { visit } from '../../widgets/visit';
import { BossCard, bossCard, bringFigures, CARD, cardList } from './BossCard';
import { BossData, bossUnit } from './BossData';
import { BossInfoEvent, BossMopInfoEvent } from './BossEvents';
import { BossSaoDangPanle } from './BossSaoDangPanle';
import { SWEEPS } from './rules';
import type { SingleBossVo } from './tables';

/**
 * Code of the message shown when no boss is left to sweep.
 */
const NOTHING = 100126 /* 没有可以扫荡的首… */;

const SingleBossRenderSkin = skin(
  'SingleBossRenderSkin',
  CARD,
  bossCard,
  list('rewards', {
    x: 18,
    y: 172,
    scaleX: 0.67,
    scaleY: 0.67,
    itemRenderer: () => BossRender,
    layout: row({ hgap: 6 }),
  }),
  well(
    'closed',
    { x: 78, y: 122, width: 140, height: 36, touchEnabled: false },
    label('nameLb2', { look: 'gain', size: 20, ...filling() }),
  ),
  helpButton('helpBtn', { x: 20, y: 112, width: 50, height: 50 }),
  button('fightBtn', { x: 18, y: 238, width: 260, height: 60 }),
);

/** A boss that the player fights alone. */
export class SingleBossRender extends skinned(BossCard<SingleBossVo>, SingleBossRenderSkin) {
  protected refresh(): void {
    // The default applies only while num is undefined: the card then takes time from the same
    // data. A num of 0 is kept and marks the boss as beaten.
    const { id, num = this.data.time, open_level, reward_show, monster_group } = this.data;
    const isOpen = RoleData.instance.level >= open_level;
    this.showBoss(bossUnit(monster_group), id, !isOpen ? 'closed' : num <= 0 ? 'beaten' : 'due');
    this.rewards.dataProvider = getRewards(reward_show);
    this.closed.visible = !isOpen;
    this.nameLb2.text = getLanguage(1001804 /* {0}级开启 */, open_level);
    // The label and the look follow isSwept, which tapped reads again, so what the button says is
    // what it does.
    this.fightBtn.textId = this.isSwept ? 1001802 /* 扫荡 */ : 1001801 /* 挑战 */;
    this.fightBtn.kind = this.isSwept ? 'second' : 'main';
    // Without tries left, neither a fight nor a sweep can start from the card, because tapped
    // returns early when the button is disabled.
    this.fightBtn.enabled = isOpen && num > 0;
  }

  /** Whether the player can sweep the boss in place of fighting it. */
  get isSwept(): boolean {
    // An earlier victory is needed as well as the level, so the first fight against a boss cannot
    // be skipped.
    return RoleData.instance.level >= SWEEPS.level && this.data.isBeaten;
  }
}

const SingleBossPanelSkin = skin(
  'SingleBossPanelSkin',
  { ...SCREEN, touchThrough: true },
  scrollList('cardsBar', 'cards', {
    ...cardList,
    bottom: TABS + 84,
    itemRenderer: () => SingleBossRender,
  }),
  lacquer(
    { bottom: TABS, height: 84 },
    button('sweepAllBtn', { centerX: 0, y: 10, width: 260, kind: 'second', textId: 1001819 /* 一键扫荡 */ }),
    label('sweepHint', {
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
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.cardsBar.bars = false;
    bringFigures(this, this.cardsBar, this.cards);
    this.watch(BossData.instance, ['singleupdate'], () => {
      this.cards.dataProvider = BossData.instance.updateBoss();
    });
    this.display(RoleData.instance, ['level', 'vip'], this.showFoot);
    this.cards.on(TAP, (tap: Touch) => this.tapped(tap));
    this.sweepAllBtn.on(TAP, () => this.sweepAll());
    this.note.on(TAP, () => visit(`1,${UI_ID_VIP},0`));
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossInfoEvent());
    tellFeatures('guideStep', Guides.soloBosses, 2);
    tellFeatures('guideStep', Guides.soloBosses, 1);
  }

  /** Shows the button that sweeps all bosses. Until the player has it, a hint stands there. */
  private showFoot(): void {
    const { level, vip } = RoleData.instance;
    // Either is enough: a player below the level still gets the button with a high enough VIP
    // rank.
    const sweeps = level >= SWEEPS.level || vip >= SWEEPS.vip;
    this.sweepAllBtn.visible = sweeps;
    this.sweepHint.visible = !sweeps;
    this.note.visible = !sweeps && Main.showGold;
  }

  /**
   * The order of the tests decides what a tap means. The help button and the reward items come
   * first, as they also work on closed bosses and on those without tries. Any other tap on the
   * card counts as one on the fight button, provided that it is enabled.
   */
  private tapped(tap: Touch): void {
    const card = closest(tap.target, SingleBossRender);
    if (!card) return;
    const { id, reward_show } = card.data;
    if (tap.target === card.helpBtn) {
      const title = getLanguage(1001809 /* 首领奖励 */);
      ShowRwPanel.instance.show(reward_show, { title, note: getLanguage(1001808 /* 击杀奖励 */), isPreview: true });
    } else if (closest(tap.target, ItemCell)) showTappedItem(tap);
    else if (!card.fightBtn.enabled) return;
    else if (card.isSwept) MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossMopInfoEvent({ id, refresh: true }));
    else {
      // The scene gets only its id, so the kind of war and the boss must be in WarData before the
      // change. Here warMode is the id of the card's entry, while the bosses in the open pass
      // bossId.
      assign(WarData.instance, { warType: Wars.soloBoss, warMode: id });
      SceneManager.instance.showScene(SCENE_ID_WAR);
      GuideData.instance.rest(Guides.soloBosses);
    }
  }

  private sweepAll(): void {
    const { level } = RoleData.instance;
    // Bosses not yet beaten or with no tries left are left out, and a missing num counts as 0. The
    // rest go to the window in the order that updateBoss gives.
    const due = BossData.instance
      .updateBoss()
      .filter(({ isBeaten, num = 0, open_level }) => isBeaten && num > 0 && open_level < level);
    if (due.length) BossSaoDangPanle.instance.show(due);
    else ErrorCode.addCode(NOTHING);
  }
}
