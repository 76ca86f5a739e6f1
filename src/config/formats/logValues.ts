import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { escapeMarkup } from '../../engine/markup';
import { BossData } from '../../modes/boss/BossData';
import { SeigeData } from '../../modes/seige/SeigeData';
import { AttributeDefinition } from '../tables/AttributeDefinition';
import { HDRankingDefinition } from '../tables/activities';
import { MonsterGroupDefinition } from '../tables/battle';
import { PeopleBossDefinition } from '../tables/bosses';
import { ArenaStepDefinition, fristZhdDefinition } from '../tables/contests';
import { GgzjBattleDefinition } from '../tables/dungeons';
import { EquipDefinition } from '../tables/EquipDefinition';
import { FunDefinition } from '../tables/FunDefinition';
import { ItemDefinition } from '../tables/ItemDefinition';
import { LifeStarDefinition } from '../tables/LifeStarDefinition';
import { ShenChongDefinition, ShenChongSkillDefinition } from '../tables/pets';
import { ShenBingDefinition } from '../tables/ShenBingDefinition';
import { SeigeAreaDefinition } from '../tables/siege';
import { BaoWuDefinition } from '../tables/treasures';
import { UnitDefinition } from '../tables/UnitDefinition';
import type { UnitVo } from '../tables/UnitVo';
import { BoatDefinition, YewaiDefinition } from '../tables/wilds';
import { getOneAttributes } from './attributes';
import { getRewards } from './rewards';

const stepName = (value: string): string => ArenaStepDefinition.instance.getVo(value)?.name ?? '';

/** Two counts of one number, as "3重2段". */
const levels = (id: number, steps: number) => (value: string) =>
  getLanguage(id, Math.floor(Number(value) / steps), Number(value) % steps);

/** The monster that leads the group of a boss of the open world. */
export function peopleBoss(id: number | string): UnitVo {
  const { monster_group } = PeopleBossDefinition.instance.getVo(id);
  const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
  return UnitDefinition.instance.getMonster(BossData.instance.getBossID1(group_config));
}

/**
 * What a log line says for a value, by the value's kind, as markup. A table whose names logs tell adds its line here.
 * Values of other kinds are shown as they came.
 */
export const logValues: Record<string, (value: string) => string> = {
  1: (value) =>
    getRewards(value)
      .map(({ name, num }) => `${name}X${num}`)
      .join('、'),
  2: (value) => BoatDefinition.instance.getVo(value).name,
  3: (value) => YewaiDefinition.instance.getVo(value).name,
  4: (value) => getLanguage(value === '4' ? 1005346 : 1002919 + Number(value)),
  5: (value) => UnitDefinition.instance.getHero(Number(value)).name,
  6: (value) => GgzjBattleDefinition.instance.getVo(value).stage_name,
  7: levels(1004903, 5),
  8: (value) => HDRankingDefinition.instance.getVo(value).name,
  10: (value) => FunDefinition.instance.getVo(value).name,
  11: (value) => TimeUtil.getTimeString1(Number(value)),
  12: stepName,
  13: (value) => peopleBoss(value).name,
  14: stepName,
  16: (value) => SeigeData.instance.getCity(value)?.city_name ?? '',
  18: (value) => `<a href="event:${escapeMarkup(value)}"><u>${getLanguage(1002427)}</u></a>`,
  19: (value) => SeigeAreaDefinition.instance.getVo(value).area_name,
  20: (value) => ItemDefinition.instance.getVo(value).name,
  21: (value) => {
    const { level, effect } = ShenChongSkillDefinition.instance.getVo(value);
    const [key = '', gain = 0] = getOneAttributes(effect);
    return `Lv${level} ${AttributeDefinition.instance.getNameAtt2(key, gain)}`;
  },
  22: levels(1005101, 10),
  23: (value) => {
    const { title, name } = EquipDefinition.instance.getVo(value);
    return title ? `[${title}]${name}` : name;
  },
  24: (value) => ShenChongDefinition.instance.getVo(value).name,
  25: (value) => BaoWuDefinition.instance.getVo1(value).name,
  26: (value) => LifeStarDefinition.instance.getVo(value).name,
  27: (value) => ShenBingDefinition.instance.getVo(value).name,
  28: (value) => ItemDefinition.instance.getVo(400 + Number(value)).name?.slice(0, 4),
  30: (value) => fristZhdDefinition.instance.getVo(value).segment_name,
};
