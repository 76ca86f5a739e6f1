/*
 * Registers the realm with the rest of the game: its window and gate, its commands, the news about
 * letters, the building that leads to it and its kind of battle. The battle entry reads MiJingData
 * when a fight begins, so type and stage must be set by then.
 */
import { WarData } from '../../battle/WarData';
import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { Wars } from '../../config/wars';
import { CORE, UI_ID_COPY, UI_ID_EMAIL } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { MiJingController } from './MiJingCommands';
import { HELP, MiJingData } from './MiJingData';
import { MiJingChangeCommand, MiJingChangeCommand1, MiJingChangeCommand2 } from './news';

/**
 * The dynamic import keeps the module out of the initial load; the view callback reaches it
 * through this holder.
 */
const views = later(() => import('./MiJingModule'));

/** The secret realm. The player gets its rewards by letter. */
export const realm = feature({
  windows: { [UI_ID_COPY]: { view: () => new views.MiJingModule(), gate: Functions.realm } },
  controllers: [MiJingController, controller(CORE, MiJingChangeCommand, MiJingChangeCommand1, MiJingChangeCommand2)],
  news: {
    // “你有新的邮件” “查看”
    [NewsKinds.realm]: { pic: 'tipBtn_json.topBtn_d_8', text: 1007752, button: 1007751, leads: [`1,${UI_ID_EMAIL},0`] },
  },
  buildings: { copy: { way: `1,${UI_ID_COPY},0`, note: () => MiJingData.instance.startNum === 0 } },
  wars: {
    [Wars.realm]: {
      // warMode has two meanings. In a HELP fight it goes out as the id, otherwise as the endPoint
      // on the player's own map.
      begin: () => {
        const { warMode } = WarData.instance;
        return MiJingData.instance.type === HELP
          ? { request: RmList.WAR_MIJINGFRIENDZHAND, body: { id: warMode } }
          : { request: RmList.WAR_MIJINGSHIJIANCHF, body: { endPoint: warMode } };
      },
      // A stage without a battle_map falls back to 0.
      map: () => MiJingData.instance.stage.battle_map ?? 0,
      wayBack: [UI_ID_COPY, 0],
    },
  },
});
