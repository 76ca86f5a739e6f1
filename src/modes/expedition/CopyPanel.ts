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
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { CopyData, canSweep, type Dungeon } from './CopyData';
import { CopyEvent, CopySweepEvent } from './CopyEvents';
import { CopyRender } from './CopyRender';
import { CopyDefinition } from './tables';

const isUnbeaten = ({ pass, stage }: Dungeon): boolean => !pass && stage === 1;
/** Several sweeps are answered one after the other: those within this time are shown together. */
const TOGETHER = 200;
const Refusals = { triesLeft: 100005 /* 次数还没有用完，… */ } as const;

const CopyPanelSkin = skin(
  'CopyPanelSkin',
  { ...SCREEN, touchThrough: true },
  page(
    { bottom: BOTTOM_BAR + 14 },
    label('note', { look: 'onPaper', y: 22, left: PADDING, right: PADDING, align: 'center', textId: 1002009 }),
    rowList('bar', 'list', {
      foot: prints.camp,
      top: 62,
      bottom: 62,
      itemRenderer: () => CopyRender,
      layout: column({ vgap: 10 }),
    }),
    label('note0', {
      look: 'noteOnPaper',
      bottom: 30,
      left: PADDING + 12,
      width: 380,
      textId: 1002020 /* 下一层开放后，打… */,
    }),
    button('allBtn', { bottom: 14, right: PADDING + 12, width: 166, kind: 'claim', textId: 1002028 /* 一键扫荡 */ }),
  ),
);

/** The daily dungeons: each gives something else, and more on every further stage. */
export class CopyPanel extends skinned(UIPanel, CopyPanelSkin) {
  /** What sweeping all has brought so far. */
  private gains: string[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const copies = CopyData.instance;
    this.watch(copies, ['update'], () => {
      this.list.dataProvider = [...copies.list];
      this.allBtn.visible = canSweep() && this.unswept.length > 1;
    });
    this.allBtn.on(TAP, () => this.send(this.unswept));
    this.watch(copies, ['sweepChange'], () => this.showSwept());
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, CopyRender);
      if (!cell) return;
      const { data } = cell;
      if (target === cell.btn) this.fight(data);
      else if (target === cell.btn1) this.sweep(data);
      else if (target === cell.addBtn) this.buy(data);
      else if (target === cell.item) ShowRewardPanel.instance.show(cell.item.data);
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COPY, new CopyEvent());
  }

  private buy(dungeon: Dungeon): void {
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
    const opensNext = !pass && !!next && next.open_level < RoleData.instance.dungeonId;
    copies.newCopyStage = opensNext ? stage : 0;
    Object.assign(WarData.instance, { warType: Wars.dungeon, warMode: id });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  private sweep(dungeon: Dungeon): void {
    const copies = CopyData.instance;
    const left = copies.triesOf(dungeon);
    if (left <= 0) ErrorCode.addCode(Codes.noAttempts);
    // Reasons that winning wouldn't change are told first.
    else if (!canSweep()) ErrorCode.addLanguage(getLanguage(1002007 /* 70级或贵族3可… */));
    else if (isUnbeaten(dungeon)) ErrorCode.addCode(Codes.unbeaten);
    else this.send([dungeon]);
  }

  private get unswept(): Dungeon[] {
    return CopyData.instance.list.filter((dungeon) => CopyData.instance.triesOf(dungeon) > 0 && !isUnbeaten(dungeon));
  }

  private send(dungeons: Dungeon[]): void {
    this.gains = [];
    for (const { id } of dungeons) MvcEventDispatcher.dispatch(UI_ID_COPY, new CopySweepEvent({ id }));
  }

  /**
   * Shows together what one tap has swept. The server names the stage ahead of the player; the one before it was swept.
   */
  private showSwept(): void {
    const { list, sweepId, swapeCount } = CopyData.instance;
    const dungeon = list.find(({ id }) => id === sweepId);
    if (!dungeon) return;
    const { reward } = dungeon.pass ? dungeon : CopyDefinition.instance.getVo(sweepId - 1);
    for (let k = 0; k < swapeCount; k++) this.gains.push(reward);
    const rewards = this.gains.join(';');
    this.after(TOGETHER, () => ShowRwPanel.instance.show(rewards, { silent: !rewards.includes('item') }), 'swept');
  }
}
