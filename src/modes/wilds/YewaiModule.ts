import { HdAddData } from '../../activity/periods/HdAddData';
import { Functions } from '../../config/functions';
import { Periods } from '../../config/periods';
import { UI_ID_YEWAI } from '../../core/constants';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Main } from '../../core/startup/Main';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { YewaiData } from './YewaiData';

const DESTINY = 3;
/** For a tab, the bonus period that belongs to it. */
const bonuses: Record<number, number | undefined> = { 0: Periods.mines, 2: Periods.adventure };

/**
 * The window of the wilds, with mines, hunting, the adventure and the destiny board. Each feature provides its own
 * panel.
 */
export class YewaiModule extends Module {
  protected override tabsOf = UI_ID_YEWAI;
  override title = 'wz_json.09' /* 野外 */;
  override dataList = [
    { idx: 0, txt: 1002827 /* 采矿 */, fun: Functions.mines },
    { idx: 1, txt: 1002848 /* 狩猎 */, fun: Functions.hunting },
    { idx: 2, txt: 1005631 /* 探险 */, fun: Functions.adventure },
    { idx: DESTINY, txt: 1007300 /* 命途 */, fun: Functions.destiny },
  ].filter(({ idx }) => idx !== DESTINY || !Main.is_nak);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(HongDianData.instance, ['update'], this.showNotes);
  }

  private showNotes(): void {
    const { notes } = YewaiData.instance;
    for (const tab of this.tabList.cellsOf(TabRender)) {
      const { idx } = tab.data;
      tab.show(notes[idx]);
      const period = bonuses[idx];
      tab.showBonus(!!period && HdAddData.instance.getState(period));
    }
  }
}
