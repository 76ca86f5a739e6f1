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

/** A line-up with this fraction of a floor's power nearly always wins. The server knows for certain. */
const ENOUGH = 0.9;

/** Advises the next floor of the tower if the line-up would win it. The next chest has stones for stars. */
export function nextTry(): GrowthStep | undefined {
  const tower = TowerData.instance;
  const floor = tower.nextFloor;
  if (!floor || !isOpen(Functions.tower)) return undefined;
  const { monster_group } = TowerDefinition.instance.getVo(floor);
  const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
  if (RoleData.instance.power < ENOUGH * tower.getFighting(group_config) || tower.outlook?.missing) return undefined;
  const chest = TowerDefinition.instance.getVo(BLOCK * Math.ceil(floor / BLOCK));
  const [, stones] = getRewards(chest.boss_reward);
  return {
    says: getLanguage(1013616 /* 高塔第{0}层，… */, floor),
    pic: iconOf(stones),
    quality: stones.quality,
    way: `1,${UI_ID_TONGQUETAI},0`,
  };
}
