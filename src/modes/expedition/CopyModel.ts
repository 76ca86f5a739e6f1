import { Module } from '../../widgets/Module';
import { TabRender2 } from '../../widgets/TabRender';
import { CopyPanel } from './CopyPanel';

/** The window of the daily dungeons. */
export class CopyModel extends Module {
  override title = 'wz_json.42' /* 副本 */;
  override PanelList = [new CopyPanel()];
  protected override tabRenderer = TabRender2;
}
