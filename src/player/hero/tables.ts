import { copyOf, from, keyedRows, num, readRow, readRows, record, table, text } from '../../config/loading/table';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { heroRulesBy } from './rules';
import { UnitVo } from './UnitVo';

/** What all monsters of a kind share. */
export class MonsterModelVo extends record({
  id: num,
  pic: text,
  name: text,
  /** From 3 on, the monster is a boss. */
  monster_job: num,
  act_type: num,
  act_range: num,
  pic_size: num,
  country: num,
  skill_hero: num,
  /** The skill that the monster uses without fury. */
  skill: num,
}) {}

export class MonsterVo extends record({ id: num, model_id: num, quality: num, level: num, hp: num, fighting: num }) {}

const byRank = (a: UnitVo, b: UnitVo): number => b.quality - a.quality || a.heroId - b.heroId;

/** This many monsters are read one by one, as a fight needs few of them. After that, the whole table is read. */
const MOST_SINGLE_READS = 60;

/** Heroes by their `heroId`, and monsters. */
export class UnitDefinition extends keyedRows('hero_list', UnitVo, 'heroId') {
  static get instance(): UnitDefinition {
    return single(UnitDefinition);
  }

  readonly monstermodellist: Record<number, UnitVo> = {};
  private monsters?: Record<number, MonsterVo>;
  private asked = 0;
  /** Heroes whom each of the three kinds of recruitment can bring, the best first. */
  readonly recruitHeros0: UnitVo[];
  readonly recruitHeros1: UnitVo[];
  readonly recruitHeros2: UnitVo[];

  constructor() {
    super();
    const heroes = this.getHeroList();
    for (const hero of heroes) hero.type = 1;
    this.recruitHeros0 = heroes.filter(({ recruit_gold }) => recruit_gold === 1);
    this.recruitHeros1 = heroes.filter(({ recruit_pub }) => recruit_pub === 1);
    this.recruitHeros2 = heroes.filter(({ recruit_vip }) => recruit_vip === 1);
    for (const model of readRows('monster_model', MonsterModelVo)) {
      this.monstermodellist[model.id] = assign(new UnitVo(), model);
    }
  }

  /** All monsters by their numbers. There are thousands, so they are read only when somebody asks. */
  get list1(): Record<number, MonsterVo> {
    this.monsters ??= Object.fromEntries(readRows('monster_list', MonsterVo).map((row) => [row.id, row]));
    return this.monsters;
  }

  getHeroList(): UnitVo[] {
    return this.rows.sort(byRank);
  }

  /** In the returned record, `heroId` is the number of the monster, and `id` that of its model. */
  getMonster(id: number): UnitVo {
    const row = this.asked++ < MOST_SINGLE_READS ? readRow('monster_list', MonsterVo, 'id', id) : this.list1[id];
    if (!row) return new UnitVo();
    const { model_id, id: heroId, ...fields } = row;
    return Object.assign(copyOf(UnitVo, this.monstermodellist[model_id]), fields, { heroId });
  }
  getMonsterModel(id: number): UnitVo | undefined {
    return this.monstermodellist[id];
  }
  getMonsterModelByPic(pic: string): UnitVo | undefined {
    return Object.values(this.monstermodellist).find((model) => model.pic === pic);
  }
}

// Tables for the growth of heroes. `quality` is a hero's grade, and `stages` counts the advances.

export class UpVo extends record({
  /** The hero's present level. */
  level: num,
  /** Experience that the next level takes. It is 0 at the last level. */
  exp: num,
  quality: num,
  /** The hero needs this many advances to rise further. */
  evolve_level: num,
}) {}

export class UpDefinition extends table('hero_level_exp', UpVo, 'level', 'quality') {
  static get instance(): UpDefinition {
    return single(UpDefinition);
  }

  /** The highest level of each grade. */
  readonly maxLvList: Record<number, number> = Object.fromEntries(
    this.rows.map(({ quality, level }) => [quality, level]),
  );

  getMaxLv(quality: number): number {
    return this.maxLvList[quality] ?? 200;
  }
}

const gains = { id: num, hero_job: num, quality: num, effect: text };

export class UpEffectVo extends record(gains) {}

/** What a level adds, by the hero's `levelup_id`. */
export class UpEffectDefinition extends table('hero_level_effect', UpEffectVo, 'id') {
  static get instance(): UpEffectDefinition {
    return single(UpEffectDefinition);
  }
}

export class AvancedVo extends record(gains) {}

/** What an advance adds, by the hero's `levelup_id`. */
export class AvancedDefinition extends table('hero_evolve', AvancedVo, 'id') {
  static get instance(): AvancedDefinition {
    return single(AvancedDefinition);
  }
}

export class AvancedConsumeVo extends record({
  /** The number of advances after the step. */
  level: num,
  quality: num,
  consume: text,
  /** Above 0, the step also uses up a hero of a grade that `eat_quality` names. */
  consume_card: num,
  /** The level that the player needs. */
  lord_level: num,
}) {}

export class AvancedConsumeDefinition extends table('hero_evolve_consume', AvancedConsumeVo, 'level', 'quality') {
  static get instance(): AvancedConsumeDefinition {
    return single(AvancedConsumeDefinition);
  }
}

export class RefiningVo extends record({ id: num, consume: text, effect: text }) {}

/** What training costs and adds: 1 attack, 2 defence, 3 magic defence, 4 health. */
export class RefiningDefinition extends table('hero_exe_formula', RefiningVo, 'id') {
  static get instance(): RefiningDefinition {
    return single(RefiningDefinition);
  }
}

export class RefiningMaxVo extends record({
  id: num,
  quality: num,
  act_max: num,
  def_max: num,
  m_def_max: num,
  hp_max: num,
  /** The limits hold from this level of the player on. */
  lord_level: num,
}) {
  /** The level of the player at which the limits rise again, or -1. */
  maxNextLevel?: number;
}

/** How often each value can be trained. The limits rise with the player's level. */
export class RefiningMaxDefinition {
  static get instance(): RefiningMaxDefinition {
    return single(RefiningMaxDefinition);
  }

  /** The limits for each grade, from the lowest level up. */
  readonly list: Record<number, RefiningMaxVo[]> = {};

  constructor() {
    for (const row of readRows('hero_exe_max', RefiningMaxVo)) (this.list[row.quality] ??= []).push(row);
  }

  /** The limits for the player's level. */
  getVo(quality: number, level: number): RefiningMaxVo | undefined {
    const bands = this.list[quality] ?? [];
    const at = bands.findIndex((band, k) => band.lord_level <= level && !(bands[k + 1]?.lord_level <= level));
    if (at >= 0) bands[at].maxNextLevel = bands[at + 1]?.lord_level ?? -1;
    return bands[at];
  }
}

/** `effect` is what a star adds to the first values, in hundredths of a percent. */
export class StarVo extends record({ quality: num, effect: text, cost: text }) {}

export class StarDefinition extends table('hero_star', StarVo, 'quality') {
  static get instance(): StarDefinition {
    return single(StarDefinition);
  }
}

export class StarConsumeVo extends record({
  /** The number of stars after the step. */
  level: num,
  /** Price of one try. */
  consume: text,
  /** Points that make a star. */
  blessing: num,
  lord_level: num,
}) {}

export class StarConsumeDefinition extends table('hero_star_consume', StarConsumeVo, 'level') {
  static get instance(): StarConsumeDefinition {
    return single(StarConsumeDefinition);
  }
}

/** The next row above a level. The last level that can have a row is `last`. */
function nextAbove<R>(level: number, last: number, find: (level: number) => R | undefined): R | undefined {
  for (let next = level + 1; next <= last; next++) {
    const row = find(next);
    if (row) return row;
  }
  return undefined;
}

export class SoulVo extends record({ id: num, name: text, quality: num, star_lv: num, effect: text }) {}

/** Gains that open with a certain number of stars. */
export class SoulDefinition extends keyedRows('hero_soul', SoulVo, 'star_lv', 'quality') {
  static get instance(): SoulDefinition {
    return single(SoulDefinition);
  }

  getNextVo(star: number, quality: number): SoulVo | undefined {
    return nextAbove(star, 25, (next) => this.find(next, quality));
  }
}

export class TalentVo extends record({
  id: num,
  name: text,
  quality: num,
  job: from('hero_job', num),
  stage_level: num,
  effect: text,
}) {}

/** Gains that open with a certain number of advances. */
export class TalentDefinition extends keyedRows('hero_talent', TalentVo, 'stage_level', 'job', 'quality') {
  static get instance(): TalentDefinition {
    return single(TalentDefinition);
  }

  getNextVo(stage: number, job: number, quality: number): TalentVo | undefined {
    return nextAbove(stage, 35, (next) => this.find(next, job, quality));
  }
}

export const heroRules = heroRulesBy({
  levels: (level, quality) => UpDefinition.instance.find(level, quality),
  advances: (level, quality) => AvancedConsumeDefinition.instance.find(level, quality),
  stars: (level) => StarConsumeDefinition.instance.find(level),
  training: (kind) => RefiningDefinition.instance.find(kind),
  limits: (quality, lord) => RefiningMaxDefinition.instance.getVo(quality, lord),
});
