import { MonsterGroupDefinition } from '../../battle/tables';
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import { iconOf } from '../../widgets/goods/itemCells';
import { BLOCK } from './rules';
import { TowerData } from './TowerData';
import { TowerDefinition } from './tables';

/** What part of a floor's power nearly always wins it. */
const ENOUGH = 0.9;

/** The tower's next floor, if the line-up would win it: stones for stars lie on the way to the next chest. */
export function nextTry(): GrowthStep | undefined {
  const tower = TowerData.instance;
  const floor = tower.nextFloor;
  if (!floor || !isOpen(Functions.tower)) return undefined;
  const { monster_group } = TowerDefinition.instance.getVo(floor);
  const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
  if (RoleData.instance.power < ENOUGH * tower.getFighting(group_config)) return undefined;
  const chest = TowerDefinition.instance.getVo(BLOCK * Math.ceil(floor / BLOCK));
  const [, stones] = getRewards(chest.boss_reward);
  return {
    says: getLanguage(1013616 /* 高塔第{0}层，… */, floor),
    pic: iconOf(stones),
    quality: stones.quality,
    way: `1,${UI_ID_TONGQUETAI},0`,
  };
}
