import { DebrisDefinition } from '../tables/DebrisDefinition';
import { DropDefinition } from '../tables/DropDefinition';
import { EquipDefinition } from '../tables/EquipDefinition';
import { ItemDefinition } from '../tables/ItemDefinition';
import { LifeStarDefinition } from '../tables/LifeStarDefinition';
import { ShenChongDefinition } from '../tables/pets';
import { ShengShSkillDefinition } from '../tables/sacredBeasts';
import { BaoWuDefinition } from '../tables/treasures';
import { UnitDefinition } from '../tables/UnitDefinition';
import type { IItemDisplay } from './display';

/**
 * What a reward becomes whose coding names a table: a record that belongs to the caller.
 * A table that rewards can point to adds its line here.
 */
export const rewardKinds: Record<string, (id: number) => IItemDisplay> = {
  item: (id) => ItemDefinition.instance.getVo(id),
  chip: (id) => DebrisDefinition.instance.getVo(id),
  equip: (id) => EquipDefinition.instance.getVo(id),
  hero: (id) => UnitDefinition.instance.getHero(id),
  star: (id) => LifeStarDefinition.instance.getVo(id),
  treasure: (id) => BaoWuDefinition.instance.getVo1(id),
  pet: (id) => ShenChongDefinition.instance.getVo(id),
  b_skill: (id) => ShengShSkillDefinition.instance.getVo(id),
  drop: (id) => DropDefinition.instance.getVo(id),
};
