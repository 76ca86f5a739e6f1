import { Module } from '../../widgets/Module';
import { TuJianEquipPanel } from './TuJianEquipPanel';
import { TuJianHeroPanel } from './TuJianHeroPanel';

/** Heroes and equipment, each with a tab. */
export class TuJianModule extends Module {
  override title = 'wz_json.24' /* 图鉴 */;
  override dataList = [
    { idx: 0, txt: 1006201 /* 英雄 */ },
    { idx: 1, txt: 1006203 /* 装备 */ },
  ];
  override PanelList = [new TuJianHeroPanel(), new TuJianEquipPanel()];
}
