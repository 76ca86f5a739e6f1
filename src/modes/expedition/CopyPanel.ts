/*
 * Lists the daily dungeons and turns taps on a row into a fight, a sweep, a purchase of attempts
 * or a look at the reward. Opening the panel sends a CopyEvent, and the rows are drawn from
 * CopyData whenever its update counter changes. Fights leave through WarData and the war scene.
 * Sweeps go out as an event, and their result comes back through sweepChange.
 */
import { WarData } from '../../battle/WarData';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_COPY } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { BOTTOM_BAR, PADDING, page, prints, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { CopyData, type Dungeon } from './CopyData';
import { CopyEvent, CopySweepEvent } from './CopyEvents';
import { CopyRender } from './CopyRender';
import { SWEEPS } from './rules';
import { CopyDefinition } from './tables';

const Refusals = { triesLeft: 100005 /* 次数还没有用完，… */ } as const;

const CopyPanelSkin = skin(
  'CopyPanelSkin',
  { ...SCREEN, touchThrough: true },
  page(
    { bottom: BOTTOM_BAR + 14 },
    // “每天四处副本，各有各的收获”
    label('note', { look: 'onPaper', y: 22, left: PADDING, right: PADDING, align: 'center', textId: 1002009 }),
    rowList('bar', 'list', {
      foot: prints.camp,
      top: 62,
      bottom: 62,
      itemRenderer: () => CopyRender,
    }),
    label('note0', {
      look: 'noteOnPaper',
      bottom: 20,
      left: PADDING,
      right: PADDING,
      align: 'center',
      textId: 1002020 /* 下一层开放后，打… */,
    }),
  ),
);

/** The daily dungeons. Each has its own kind of reward, and higher stages give more. */
export class CopyPanel extends skinned(UIPanel, CopyPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const copies = CopyData.instance;
    // The list gets a copy, so it never holds the array that belongs to CopyData.
    this.watch(copies, ['update'], () => {
      this.list.dataProvider = [...copies.list];
    });
    this.watch(copies, ['sweepChange'], this.showSwept);
    // One listener serves all rows. It finds the row around the touched part and then compares the
    // target with the row's buttons. A tap elsewhere in a row does nothing, nor does one between
    // rows.
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, CopyRender);
      if (!cell) return;
      const { data } = cell;
      if (target === cell.fightBtn) this.fight(data);
      else if (target === cell.sweepBtn) this.sweep(data);
      else if (target === cell.addBtn) this.buy(data);
      else if (target === cell.item) ShowRewardPanel.instance.show(cell.item.data);
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COPY, new CopyEvent());
  }

  private buy(dungeon: Dungeon): void {
    // Attempts are sold only when fewer are left than the dungeon's own times. With times 1, a
    // player who still has 1 is refused, and one with 0 gets the dialog.
    if (CopyData.instance.triesOf(dungeon) >= dungeon.times) ErrorCode.addCode(Refusals.triesLeft);
    else BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(dungeon.type));
  }

  private fight(dungeon: Dungeon): void {
    const copies = CopyData.instance;
    if (copies.triesOf(dungeon) <= 0) {
      ErrorCode.addCode(Codes.noAttempts);
      return;
    }
    const { id, type, stage, pass } = dungeon;
    const next = CopyDefinition.instance.getNextVo(type, stage);
    // A victory opens something new only if the stage isn't passed yet, a next stage exists, and
    // the player's campaign is already beyond that stage's open_level. An open_level equal to
    // dungeonId isn't enough.
    const opensNext = !pass && !!next && next.open_level < RoleData.instance.dungeonId;
    // Holds the stage being fought, not the one it opens. Writing 0 in the other case matters,
    // because an old value would announce a stage after the wrong fight.
    copies.newCopyStage = opensNext ? stage : 0;
    // The war reads its type and the stage id from WarData, so both must be set before the scene
    // changes.
    assign(WarData.instance, { warType: Wars.dungeon, warMode: id });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  private sweep(dungeon: Dungeon): void {
    const copies = CopyData.instance;
    const { vip, level } = RoleData.instance;
    // The first failed check decides the message: attempts, then a beaten stage, then rank. Either
    // rank is enough: level 70 with VIP 0 passes, while level 69 with VIP 2 is refused.
    if (copies.triesOf(dungeon) <= 0) ErrorCode.addCode(Codes.noAttempts);
    else if (!copies.getSwept(dungeon)) ErrorCode.addCode(Codes.unbeaten);
    else if (vip < SWEEPS.vip && level < SWEEPS.level) ErrorCode.addLanguage(getLanguage(1002007 /* 70级或贵族3可… */));
    else MvcEventDispatcher.dispatch(UI_ID_COPY, new CopySweepEvent({ id: dungeon.id }));
  }

  private showSwept(): void {
    const copies = CopyData.instance;
    const dungeon = copies.list.find(({ id }) => id === copies.sweepId);
    // Without a dungeon for sweepId, or without a swept stage, no reward window appears.
    const swept = dungeon && copies.getSwept(dungeon);
    if (swept)
      ShowRwPanel.instance.show(swept.reward, { rate: copies.swapeCount, silent: !swept.reward.includes('item') });
  }
}
