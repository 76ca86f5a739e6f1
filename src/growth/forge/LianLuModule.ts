import { Functions } from '../../config/functions';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { LianLuCHSPanel } from './LianLuCHSPanel';
import { LianLuData } from './LianLuData';
import { LianLuDzaoPanel } from './LianLuDzaoPanel';
import { LianLuFJPanel } from './LianLuFJPanel';
import { LianLuZHHPanel } from './LianLuZHHPanel';

/**
 * The forge. It makes equipment from blueprints, melts things that the player doesn't need, renews those that have
 * grown, and exchanges goods.
 */
export class LianLuModule extends Module {
  override title = 'wz_json.21' /* 炼炉 */;
  // “打造” “分解” “重生” “兑换”
  override dataList = [1003264, 1003213, 1003212, 1003242].map((txt, idx) => ({
    idx,
    txt,
    fun: Functions.furnace,
  }));
  override PanelList = [new LianLuDzaoPanel(), new LianLuFJPanel(), new LianLuCHSPanel(), new LianLuZHHPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(HongDianData.instance, ['update'], this.showNotes);
    this.display(LianLuData.instance, ['fenJieupdate', 'dzaoupdate'], this.showNotes);
  }

  private showNotes(): void {
    const forge = LianLuData.instance;
    const notes = [forge.setNote4() || forge.setNote5(), forge.setNote()];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!notes[k]);
    });
  }
}
