import { SCREEN, screenBackdrop } from '../../core/ui/style';
import type { UIPanel } from '../../core/ui/UIComponent';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { FristZhdData } from './FristZhdData';
import { FristZhdPanel } from './FristZhdPanel';
import { FristZhdPanel1 } from './FristZhdPanel1';
import { FristZhdPhPanel } from './FristZhdPhPanel';
import { FristZhdSetPanel } from './FristZhdSetPanel';
import { FristZhdXzPanel } from './FristZhdXzPanel';

const FristZhdModuleSkin = skin('FristZhdModuleSkin', SCREEN, screenBackdrop('265bg_jpg'));

/** The peak battles: the player's state, the track and the ranking. A match takes the place of all three. */
export class FristZhdModule extends skinned(Module, FristZhdModuleSkin) {
  override title = 'wz_json.61' /* 巅峰 */;
  override dataList = [
    { idx: 0, txt: 1007900 /* 对决 */ },
    { idx: 1, txt: 1007906 /* 战令 */ },
    { idx: 2, txt: 1007913 /* 排行 */ },
  ];
  override PanelList = [new FristZhdPanel1(), new FristZhdPanel(), new FristZhdPhPanel()];
  private draft = new FristZhdXzPanel();
  private lineUp = new FristZhdSetPanel();

  protected override childrenCreated(): void {
    super.childrenCreated();
    const peak = FristZhdData.instance;
    this.hear(peak, ['pipeipdate1'], () => this.beginDraft());
    this.hear(peak, ['pipeipdate2'], () => this.beginLineUp());
  }

  override showPanel(): void {
    FristZhdData.instance.bol1 = false;
    this.setFree(true);
    super.showPanel(undefined, 2);
  }

  override hide(): void {
    super.hide();
    for (const panel of [this.draft, this.lineUp]) panel.hide();
  }

  /** The draft takes the place of the tabs. */
  private beginDraft(): void {
    if (!this.tabList.visible) return;
    FristZhdData.instance.fristBol = true;
    this.putMatch(this.draft);
  }

  private beginLineUp(): void {
    if (this.curPanel !== this.lineUp) this.putMatch(this.lineUp);
  }

  private putMatch(panel: UIPanel): void {
    this.setFree(false);
    this.putPanel(panel, 2);
  }

  /** Hides the tabs and the buttons that leave the window, as long as a match lasts. */
  private setFree(isFree: boolean): void {
    for (const exit of [this.tabList, this.topUi.backBtn, this.topUi.mainBtn]) exit.visible = isFree;
  }
}
