/*
 * Edits the level kept for the heroes of one side. show picks the side, show1 copies its saved
 * values into dangqianVo, and update fills the fields from that copy. Saving goes the other way:
 * set writes to the side itself, takes a fresh copy through show1, and raises update2 so that the
 * main panel shows the new level.
 */
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { inMiddle, paper, SCREEN } from '../../core/ui/style';
import { ObjectUtil } from '../../core/util/ObjectUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, label, list, textInput } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { faultOfLevel, mostLevels } from './levels';
import { MoniZhdData, MoniZhdInfoVo } from './MoniZhdData';
import { type Page, PageTab } from './MoniZhdSetPanel';

/** A tab with bonuses for a side. So far only the page for heroes exists. */
class MoniZhdRender2 extends PageTab {
  protected isShown(): boolean {
    return this.data.idx === MoniZhdData.instance.anNiu1;
  }
  /**
   * The other tabs are disabled, so turn is reached with the first page only.
   */
  protected isOpen(): boolean {
    return this.data.idx === 0;
  }
}

const MoniZhdShzPanelSkin = skin(
  'MoniZhdShzPanelSkin',
  SCREEN,
  cover(),
  inMiddle(
    1136,
    list('tabs', { x: 22, y: 300, layout: row({ hgap: -6 }), itemRenderer: () => MoniZhdRender2 }),
    paper({ y: 354, height: 280 }),
    group(
      'group1',
      { x: 60, y: 400 },
      label({ look: 'onPaper', y: 12, text: '武将等级' }),
      textInput('level', { x: 118, width: 130, height: 48, maxChars: 4 }),
      label('levelHint', { look: 'noteOnPaper', x: 264, y: 14 }),
      label({ look: 'onPaper', y: 92, text: '武将星级' }),
      textInput('stars', { x: 118, y: 80, width: 130, height: 48, maxChars: 4 }),
      label('starsHint', { look: 'noteOnPaper', x: 264, y: 94 }),
    ),
    group('group2', {}),
    group('group3', {}),
    group('group4', {}),
    button('backBtn', { kind: 'second', x: 28, y: 662, width: 184, height: 72, text: '返回' }),
    button('clearBtn', { kind: 'second', x: 228, y: 662, width: 184, height: 72, text: '清空' }),
    button('saveBtn', { x: 428, y: 662, width: 184, height: 72, text: '保存' }),
  ),
);

/** How strong the heroes of a side are: 1 the player's, 0 the other. */
export class MoniZhdShzPanel extends skinned(Dialog, MoniZhdShzPanelSkin) {
  static get instance(): MoniZhdShzPanel {
    return single(MoniZhdShzPanel);
  }

  protected override shade = '';
  /**
   * Counts the other way round from Side: 1 is the player's side here, which is side 0 in the main
   * panel.
   */
  private type1 = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const pages: Page[] = ['武 将', '装 备', '神 宠', '模 板'].map((txt, idx) => ({ idx, txt }));
    this.tabs.dataProvider = pages;
    // The upper limit comes from mostLevels: if that gives 100, the hint reads 1~100.
    this.levelHint.text = this.starsHint.text = `（必填，1~${mostLevels()}）`;
    this.tabs.on(TAP, this.turn, this);
    this.saveBtn.on(TAP, () => this.save());
    // Clearing is a save with level 1. It is stored at once and needs no press of the save button.
    this.clearBtn.on(TAP, () => this.set(1, '清空完成'));
    this.backBtn.on(TAP, () => this.hide());
    this.hear(RoleData.instance, ['update'], () => this.update());
  }

  override show(type1: number): void {
    // The page number outlives the dialog, so each opening sets it back to the first page.
    MoniZhdData.instance.anNiu1 = 0;
    super.show();
    this.show1(type1);
  }

  /** Shows the side's saved values. Values that were typed but not saved are lost. */
  show1(type1: number): void {
    this.type1 = type1;
    // The fields are filled from a copy made here, so a later change of the side shows only after
    // show1 has run again.
    MoniZhdData.instance.dangqianVo = assign(new MoniZhdInfoVo(), ObjectUtil.baseClone(this.side));
    this.update();
  }

  /**
   * Gives the stored object, not the copy, so a write to it changes the side.
   */
  private get side(): MoniZhdInfoVo {
    const { atkInfo, defInfo } = MoniZhdData.instance;
    return this.type1 === 1 ? atkInfo : defInfo;
  }

  private update(): void {
    const { anNiu1, dangqianVo } = MoniZhdData.instance;
    // The order of the groups must be that of the tabs, as the index is compared with the tab's
    // idx.
    for (const [k, page] of [this.group1, this.group2, this.group3, this.group4].entries()) page.visible = k === anNiu1;
    // A level that is missing or 0 is shown as 1, without being stored.
    this.level.text = String(dangqianVo.level || 1);
    this.stars.text = String(dangqianVo.starLv || 1);
    this.tabs.dataProvider.refresh();
  }

  private turn({ target }: Touch): void {
    const tab = closest(target, MoniZhdRender2);
    if (!tab || target !== tab.btn) return;
    MoniZhdData.instance.anNiu1 = tab.data.idx;
    this.update();
  }

  private save(): void {
    const { text } = this.level;
    // An empty field gets its own message and never reaches faultOfLevel. With any fault nothing
    // is stored and the typed text stays.
    const fault = text ? faultOfLevel(text) : '武将等级等级不能为空';
    if (fault) ErrorCode.addCode(0, fault);
    else this.set(Number(text), '保存完成');
  }

  private set(level: number, message: string): void {
    this.side.level = level;
    ErrorCode.addCode(0, message);
    // Must follow the write above, or the fields would go back to the old level.
    this.show1(this.type1);
    MoniZhdData.instance.update2++;
  }
}
