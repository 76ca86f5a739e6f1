/*
 * Shows a popup for one cell with the foes on it and the reward, then passes the player's choice
 * on. `show` stores the cell and fills both strips, and the button handlers read that stored cell
 * when they are tapped. A weak foe is settled by an event, other kinds by a change to the war
 * scene, and leaving asks for another board by an event. The state of the board is not changed
 * here.
 */
import { WarData } from '../../battle/WarData';
import { getRewards } from '../../config/formats/rewards';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_MAOXIAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SceneManager } from '../../core/ui/SceneManager';
import { heading, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { GgzjGongJRender, GgzjGongJRender1 } from '../../widgets/modes/GgzjGongJRender';
import { foesOf } from './foes';
import { type GridCell, MaoXianData } from './MaoXianData';
import { MaoXianChongZhEvent, MaoXianChuFEvent } from './MaoXianEvents';
import { Kinds } from './rules';

/**
 * Shared by both hints above the guard's buttons. At 240 wide, a hint at x 40 has its middle at
 * 160, the same as the 220 wide button at x 50.
 */
const note = { look: 'noteOnPaper', width: 240, align: 'center', fit: true } as const;

const MaoXianGJPanelSkin = skin(
  'MaoXianGJPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 572, title: 'title', close: 'closeBtn' },
    heading('title1', { y: 50, textId: 1005616 /* 对手 */ }),
    strip('bar', 'foes', { x: 16, y: 88, width: 552, height: 126, gap: -8, itemRenderer: () => GgzjGongJRender }),
    heading('title2', { y: 232, textId: 1005617 /* 奖励 */ }),
    strip('bar1', 'rewards', { x: 16, y: 270, width: 552, height: 126, itemRenderer: () => GgzjGongJRender1 }),
    button('loneFightBtn', { centerX: 0, bottom: 34, width: 240, height: 72 }),
    group(
      'guardButtons',
      { x: 0, y: 422, width: 584, height: 130 },
      label('lb2', { x: 40, y: 0, ...note, textId: 1005608 /* 换一片山林不花体… */ }),
      label('lb1', { x: 304, y: 0, ...note, textId: 1005607 /* 打败守关者，就能… */ }),
      button('leaveBtn', {
        x: 50,
        y: 36,
        width: 220,
        height: 72,
        kind: 'second',
        textId: 1005606 /* 换一片山林 */,
      }),
      button('fightBtn', { x: 314, y: 36, width: 220, height: 72, textId: 1005605 /* 开战 */ }),
    ),
  ),
);

/**
 * Shows the enemies on a cell and the reward for beating them. In place of fighting the guard, the player can also ask
 * for another board.
 */
export class MaoXianGJPanel extends skinned(Dialog, MaoXianGJPanelSkin) {
  static get instance(): MaoXianGJPanel {
    return single(MaoXianGJPanel);
  }

  protected override lift = 60;
  /**
   * Unset until the first `show`, and replaced by each later one.
   */
  private cell!: GridCell;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.rewards.on(TAP, showTappedItem);
    // The handlers are added once and serve every cell, because `fight` looks up the current one
    // at the tap.
    for (const fight of [this.fightBtn, this.loneFightBtn]) fight.on(TAP, () => this.fight());
    this.leaveBtn.on(TAP, () => {
      this.hide();
      MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, new MaoXianChongZhEvent({ gridId: this.cell.id }));
    });
  }

  override show(cell: GridCell): void {
    super.show();
    this.cell = cell;
    const isGuard = cell.eventType === Kinds.guard;
    const isWeak = cell.eventType === Kinds.weak;
    this.title.text = getLanguage(isGuard ? 1005621 /* 守关者 */ : 1005622 /* 拦路的对手 */);
    // The guard's two buttons and the single fight button take up the same space at the bottom, so
    // exactly one of the two sets is visible.
    this.guardButtons.visible = isGuard;
    this.loneFightBtn.visible = !isGuard;
    this.loneFightBtn.text = getLanguage(isWeak ? 1005652 /* 击退 */ : 1005605 /* 开战 */);
    this.foes.dataProvider = foesOf(cell.eventId);
    // Without a loaded floor both rewards fall back to an empty text.
    const { monster1_reward = '', monster2_reward = '' } = MaoXianData.instance.maoVo ?? {};
    // The guard shares the second reward with every other kind that is not weak.
    this.rewards.dataProvider = getRewards(isWeak ? monster1_reward : monster2_reward);
  }

  private fight(): void {
    const { id: gridId, eventType } = this.cell;
    this.hide();
    if (eventType === Kinds.weak) MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, new MaoXianChuFEvent({ gridId }));
    else {
      // The war gets the cell's id as its mode, so a fight on cell 7 sets `warMode` to 7. Both
      // values are set before the scene changes.
      assign(WarData.instance, { warType: Wars.adventure, warMode: gridId });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    }
  }
}
