import { add, fightingOf, type Growth, type Values, valuesOf, type Worn } from '../../server/strength';
import { rows } from '../../server/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { EquipVo } from '../../src/config/tables/EquipDefinition';
import type { EquipjewelVo, EquipReiningVo, EquipUpVo } from '../../src/config/tables/equipGrowth';
import type {
  AvancedConsumeVo,
  RefiningMaxVo,
  RefiningVo,
  StarConsumeVo,
  UpVo,
} from '../../src/config/tables/heroGrowth';
import type { TacticalVo } from '../../src/config/tables/lineUp';
import type { UnitVo } from '../../src/config/tables/UnitVo';
import type { Bag } from './bag';

const heroes = rows<RowOf<typeof UnitVo>>('hero_list');
const levels = rows<RowOf<typeof UpVo>>('hero_level_exp', 'level', 'quality');
const advances = rows<RowOf<typeof AvancedConsumeVo>>('hero_evolve_consume', 'level', 'quality');
const stars = rows<RowOf<typeof StarConsumeVo>>('hero_star_consume', 'level');
const training = rows<RowOf<typeof RefiningVo>>('hero_exe_formula');
const caps = rows<RowOf<typeof RefiningMaxVo>>('hero_exe_max');
const arrays = rows<RowOf<typeof TacticalVo>>('formation');
const pieces = rows<RowOf<typeof EquipVo>>('equip');
const enhancing = rows<RowOf<typeof EquipUpVo>>('equip_level', 'type', 'quality');
const refining = rows<RowOf<typeof EquipReiningVo>>('equip_refine', 'type', 'quality');
const gems = rows<RowOf<typeof EquipjewelVo>>('equip_gem', 'gem');

const LAST_ARRAY_LEVEL = 100;
const FITS_ALL = 4;
const trained = ['atkLtCnt', 'defLtCnt', 'mdefLtCnt', 'hpLtCnt'] as const;
const untrained = { level: 1, stages: 0, star: 0, atkLtCnt: 0, defLtCnt: 0, mdefLtCnt: 0, hpLtCnt: 0 };

interface Fighter {
  growth: Required<Growth>;
  /** By slot, from 1. */
  worn: Worn[];
}

const gradeOf = ({ growth }: Fighter): number => heroes.find(growth.heroId)!.quality!;
const worthOf = (piece: Worn | undefined): number => {
  const { att = 0, def = 0, m_def = 0, hp = 0 } = (piece && pieces.find(piece.itemId)) ?? {};
  return att + def + m_def + hp / 10;
};
const gemLevels = ({ jewels }: Worn): number[] => jewels.split(';').map(Number);

/** How far a fighter's growth has come, by its track. */
const heightOf = {
  level: ({ growth }: Fighter) => growth.level,
  stages: ({ growth }: Fighter) => growth.stages,
  star: ({ growth }: Fighter) => growth.star,
  hpLtCnt: ({ growth }: Fighter) => growth.hpLtCnt,
};

/** Takes steps, always with those who are furthest behind, until nobody can. Who can't will not be able to later. */
function raise<T>(all: T[], at: (one: T) => number, step: (one: T) => boolean): void {
  let able = all;
  while (able.length) {
    const lowest = Math.min(...able.map(at));
    able = able.filter((one) => at(one) > lowest || step(one));
  }
}

/** The line-up, and how it spends what is in the bag. */
export class Team {
  private fighters: Fighter[] = [];
  private owned: number[] = [];
  private arrayLevels = arrays.all.map(() => 1);

  constructor(private bag: Bag) {}

  power(stage: number): number {
    const shared: Values = {};
    arrays.all.forEach(({ condition, effect, special_effect }, k) => {
      if (stage >= condition!) add(shared, `${effect};${special_effect}`, this.arrayLevels[k]);
    });
    return this.fighters.reduce(
      (sum, { growth, worn }) => sum + fightingOf(valuesOf(growth, Object.values(worn), shared)),
      0,
    );
  }

  join(heroId: number): void {
    this.owned.push(heroId);
    this.owned.sort((a, b) => heroes.find(b)!.quality! - heroes.find(a)!.quality!);
  }

  /** The best fight. Who makes room gives back all growth, and the next one takes it over. */
  arrange(places: number): void {
    this.owned.slice(0, places).forEach((heroId, k) => {
      this.fighters[k] ??= { growth: { heroId, ...untrained }, worn: [] };
      this.fighters[k].growth.heroId = heroId;
    });
  }

  /** The piece goes to whoever has the worst of its kind, with the growth of that one. */
  wear(itemId: number): void {
    const { type: slot, mold } = pieces.find(itemId)!;
    const fresh = { itemId, enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' };
    const [last] = this.fighters
      .filter(({ growth }) => [FITS_ALL, heroes.find(growth.heroId)!.e_mold].includes(mold))
      .sort((a, b) => worthOf(a.worn[slot!]) - worthOf(b.worn[slot!]));
    if (last && worthOf(fresh) > worthOf(last.worn[slot!]))
      last.worn[slot!] = { ...fresh, ...last.worn[slot!], itemId };
  }

  /** Spends everything, and keeps all at the same height. */
  grow(lordLevel: number, stage: number): void {
    const { fighters, arrayLevels } = this;
    const worn = fighters.flatMap(({ worn }) => Object.values(worn));
    const sockets = worn.flatMap((piece) => [1, 2, 3, 4].map((slot) => ({ piece, slot })));
    const open = [...arrayLevels.keys()].filter((k) => stage >= arrays.all[k].condition!);
    raise(fighters, heightOf.level, (one) => this.learn(one, lordLevel));
    raise(fighters, heightOf.stages, (one) => this.advance(one, lordLevel));
    raise(fighters, heightOf.star, (one) => this.rise(one, lordLevel));
    raise(fighters, heightOf.hpLtCnt, (one) => this.train(one, lordLevel));
    raise(worn, ({ enhanceLv }) => enhanceLv, this.enhance);
    raise(worn, ({ refiningLv }) => refiningLv, this.refine);
    raise(sockets, ({ piece, slot }) => gemLevels(piece)[slot], this.polish);
    raise(open, (k) => arrayLevels[k], this.drill);
  }

  /** A level, or the advance that it waits for. */
  private learn(fighter: Fighter, lordLevel: number): boolean {
    const { growth } = fighter;
    const next = levels.find(growth.level, gradeOf(fighter))!;
    if (!next.exp || growth.level >= lordLevel) return false;
    if (growth.stages >= next.evolve_level!) {
      if (!this.bag.pay(`[hero_exp:-1:${next.exp}]`)) return false;
      growth.level++;
      return true;
    }
    return this.advance(fighter, lordLevel);
  }

  private advance(fighter: Fighter, lordLevel: number): boolean {
    const { growth } = fighter;
    const next = advances.find(growth.stages + 1, gradeOf(fighter));
    if (!next || next.lord_level! > lordLevel) return false;
    // A ticket brings the spare hero that some advances take.
    const price = next.consume_card ? `${next.consume};[item:105:1]` : next.consume;
    if (!this.bag.pay(price)) return false;
    growth.stages++;
    return true;
  }

  private rise({ growth }: Fighter, lordLevel: number): boolean {
    const next = stars.find(growth.star + 1);
    // A stone is a point.
    const rises = next && next.lord_level! <= lordLevel && this.bag.pay('[item:102:1]', next.blessing);
    if (rises) growth.star++;
    return Boolean(rises);
  }

  /** One of each of the four. */
  private train(fighter: Fighter, lordLevel: number): boolean {
    const { growth } = fighter;
    const band = caps.all.findLast(
      ({ quality, lord_level }) => quality === gradeOf(fighter) && lord_level! <= lordLevel,
    );
    if (growth.hpLtCnt >= (band?.hp_max ?? 0)) return false;
    return trained.every((count, k) => {
      const pays = this.bag.pay(training.find(k + 1)!.consume);
      if (pays) growth[count]++;
      return pays;
    });
  }

  private enhance = (piece: Worn): boolean => {
    const { type, quality, level_max } = pieces.find(piece.itemId)!;
    const price = enhancing.find(type!, quality!)!.cost;
    const rises = piece.enhanceLv < level_max! && this.bag.pay(price, piece.enhanceLv + 1);
    if (rises) piece.enhanceLv++;
    return rises;
  };

  private refine = (piece: Worn): boolean => {
    const { type, quality, refine_max } = pieces.find(piece.itemId)!;
    const price = refining.find(type!, quality!)!.cost;
    const rises = piece.refiningLv < refine_max! && this.bag.pay(price, piece.refiningLv + 1);
    if (rises) piece.refiningLv++;
    return rises;
  };

  private polish = ({ piece, slot }: { piece: Worn; slot: number }): boolean => {
    const all = gemLevels(piece);
    const rises = all[slot] < pieces.find(piece.itemId)!.gem_max! && this.bag.pay(gems.find(slot)!.cost, all[slot] + 1);
    if (rises) piece.jewels = all.with(slot, all[slot] + 1).join(';');
    return rises;
  };

  private drill = (k: number): boolean => {
    const level = this.arrayLevels[k];
    const rises = level < LAST_ARRAY_LEVEL && this.bag.pay(arrays.all[k].consume, level);
    if (rises) this.arrayLevels[k]++;
    return rises;
  };
}
