import { WarData } from '../../battle/WarData';
import { Functions } from '../../config/functions';
import { UI_ID_COPY, UI_ID_EMAIL } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { RmList } from '../../core/net/RmList';
import { MiJingTshPanel2 } from './MiJingAdventure';
import { MiJingBagPanel } from './MiJingBagPanel';
import { MiJingRzhPanel, MiJingTshPanel3 } from './MiJingBlessings';
import { HELP, MiJingData } from './MiJingData';
import { MiJingTshPanel, MiJingTshPanel1 } from './MiJingEventPanels';
import { MiJingChangeEvent, MiJingChangeEvent1, MiJingChangeEvent2 } from './MiJingEvents';
import { MiJingFriendPanel } from './MiJingFriendPanel';
import { MiJingModule } from './MiJingModule';
import { MiJingRoleDifPanel } from './MiJingRoleDifPanel';
import { FIGHT } from './MiJingRolePanels';
import { MiJingShopPanel } from './MiJingShopPanel';
import { MiJingChangeCommand, MiJingChangeCommand1, MiJingChangeCommand2 } from './news';

/** The secret realm, whose finds come by mail. */
export const realm = feature({
  windows: { [UI_ID_COPY]: { view: () => new MiJingModule(), gate: Functions.realm, bottomBar: false } },
  backPanels: {
    MiJingTshPanel: () => MiJingTshPanel.instance,
    MiJingTshPanel1: () => MiJingTshPanel1.instance,
    MiJingTshPanel2: () => MiJingTshPanel2.instance,
    MiJingTshPanel3: () => MiJingTshPanel3.instance,
    MiJingRzhPanel: () => MiJingRzhPanel.instance,
    MiJingShopPanel: () => MiJingShopPanel.instance,
    MiJingBagPanel: () => MiJingBagPanel.instance,
    MiJingFriendPanel: () => MiJingFriendPanel.instance,
    MiJingRoleDifPanel: () => MiJingRoleDifPanel.instance,
  },
  core: [
    [MiJingChangeEvent, MiJingChangeCommand],
    [MiJingChangeEvent1, MiJingChangeCommand1],
    [MiJingChangeEvent2, MiJingChangeCommand2],
  ],
  pushes: { MiJingChangeEvent, MiJingChangeEvent1, MiJingChangeEvent2 },
  news: { 8: { pic: 'tipBtn_json.topBtn_d_8', text: 1007752, button: 1007751, leads: [`1,${UI_ID_EMAIL},0`] } },
  buildings: {
    copy: { way: `1,${UI_ID_COPY},0`, note: () => isOpen(Functions.realm) && !MiJingData.instance.startNum },
  },
  signals: () => [[MiJingData.instance, 'startNum']],
  signOut: () => MiJingData.instance.forget(),
  wars: {
    [FIGHT]: {
      begin: () => {
        const { warMode } = WarData.instance;
        return MiJingData.instance.type === HELP
          ? { request: RmList.WAR_MIJINGFRIENDZHAND, body: { id: warMode } }
          : { request: RmList.WAR_MIJINGSHIJIANCHF, body: { endPoint: warMode } };
      },
      map: () => MiJingData.instance.stage.battle_map ?? 0,
      wayBack: [UI_ID_COPY, 0],
    },
  },
});
