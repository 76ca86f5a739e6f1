/*
 * Sends the map's requests to the server and writes the replies into `GuaJiXQData` and
 * `TargetData`. Each reply raises `update` last, because the map redraws on it and needs the new
 * data by then.
 */
import { TargetData } from '../../activity/targets/TargetData';
import { UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQDrawEvent, GuaJiXQEvent, TargetBattleDrawEvent } from './GuaJiXQEvents';
import { BattleDefinition } from './tables';

const GuaJiXQCommand = command(GuaJiXQEvent, RmList.GUAJI_CHAXUN, {
  reply(chests) {
    const map = GuaJiXQData.instance;
    map.setChests(chests?.ng, chests?.get);
    map.update++;
  },
});

/**
 * The check keeps a repeated reply from adding the stage twice and showing its rewards again.
 */
const GuaJiXQDrawCommand = command(GuaJiXQDrawEvent, RmList.GUAJI_REWARD, {
  body: ({ id }) => ({ id }),
  reply(_, { id }) {
    const map = GuaJiXQData.instance;
    if (map.isClaimable(id)) {
      map.lingrewards.push(id);
      tellFeatures('showRewards', BattleDefinition.instance.getVo(id)?.gk_reward ?? '');
    }
    map.update++;
  },
});

export const TargetBattleDrawCommand = command(TargetBattleDrawEvent, RmList.BOSS_REWARD, {
  body: ({ id: dungeonId }) => ({ dungeonId }),
  reply(_, { id }) {
    TargetData.instance.hasRewardId = id;
    tellFeatures('showRewards', BattleDefinition.instance.getVo(id)?.city_reward ?? '');
    TargetData.instance.update++;
  },
});

/**
 * `TargetBattleDrawCommand` isn't in this list, because `CityRewards` dispatches its event to
 * `CORE` and not to this window.
 */
export const GuaJiXQController = controller(UI_ID_GUAJIXIANGQ, GuaJiXQCommand, GuaJiXQDrawCommand);
