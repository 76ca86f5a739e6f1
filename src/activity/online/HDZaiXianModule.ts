import { BOTTOM_BAR, MARGIN } from '../../core/ui/style';
import { Module } from '../../widgets/Module';
import { HDZaiXianPanel } from './HDZaiXianPanel';

/** The rewards for time online in a window of their own, for links that lead there. */
export class HDZaiXianModule extends Module {
  override title = 'wz_json.14' /* 在线奖励 */;
  override PanelList = [new HDZaiXianPanel(BOTTOM_BAR + MARGIN)];
}
