import { TargetData } from '../../activity/targets/TargetData';
import { UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SoundManager } from '../../core/sound/SoundManager';
import { heroesIn } from '../../player/hero/HeroVo';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQDrawEvent, GuaJiXQEvent, type TargetBattleDrawEvent } from './GuaJiXQEvents';
import { BattleDefinition } from './tables';

/**
 * Shows rewards. Players have waited long for a hero of the campaign, so a hero has the same scene as in recruitment.
 */
function show(rewards: string): void {
  const heroes = heroesIn(rewards);
  if (!heroes.length) {
    tellFeatures('showRewards', rewards);
    return;
  }
  SoundManager.instance.play('drop_mp3');
  tellFeatures('showHeroes', heroes);
}

const GuaJiXQCommand = command(RmList.GUAJI_CHAXUN, {
  reply(chests) {
    const map = GuaJiXQData.instance;
    map.take(chests?.ng, chests?.get);
    map.update++;
  },
});

const GuaJiXQDrawCommand = command(RmList.GUAJI_REWARD, {
  body: ({ id }: GuaJiXQDrawEvent) => ({ id }),
  reply(_, { id }) {
    const map = GuaJiXQData.instance;
    if (map.isClaimable(id)) {
      map.lingrewards.push(id);
      show(BattleDefinition.instance.getVo(id)?.gk_reward ?? '');
    }
    map.update++;
  },
  inTurn: true,
  once: true,
});

export const TargetBattleDrawCommand = command(RmList.BOSS_REWARD, {
  body: ({ id: dungeonId }: TargetBattleDrawEvent) => ({ dungeonId }),
  reply(_, { id }) {
    TargetData.instance.hasRewardId = id;
    show(BattleDefinition.instance.getVo(id)?.city_reward ?? '');
    TargetData.instance.update++;
  },
});

export const GuaJiXQController = controller(
  UI_ID_GUAJIXIANGQ,
  [GuaJiXQEvent, GuaJiXQCommand],
  [GuaJiXQDrawEvent, GuaJiXQDrawCommand],
);
