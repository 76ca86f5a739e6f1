import { single } from '../../engine/single';
import { HeroVo } from '../../player/hero/HeroVo';
import { copyOf, initObject, keyedRows, num, readRows, record, text } from '../loading/table';
import { UnitVo } from './UnitVo';

/** What monsters of a kind have in common. */
export class MonsterModelVo extends record({
  id: num,
  pic: text,
  name: text,
  /** 3 and more: a boss. */
  monster_job: num,
  act_type: num,
  act_range: num,
  pic_size: num,
  country: num,
  skill_hero: num,
}) {}

export class MonsterVo extends record({ id: num, model_id: num, quality: num, level: num, hp: num, fighting: num }) {}

const byRank = (a: UnitVo, b: UnitVo): number => b.quality - a.quality || a.heroId - b.heroId;

/** Heroes, by their number in `list`, and monsters. */
export class UnitDefinition extends keyedRows('hero_list', UnitVo, 'heroId') {
  static get instance(): UnitDefinition {
    return single(UnitDefinition);
  }

  readonly monstermodellist: Record<number, UnitVo> = {};
  #monsters?: Record<number, UnitVo>;
  /** Whom the three kinds of recruitment can bring, the best first. */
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
      this.monstermodellist[model.id] = Object.assign(new UnitVo(), model);
    }
  }

  /** Monsters: `heroId` is their own number, `id` their model's. There are thousands, and signing in needs none. */
  get list1(): Record<number, UnitVo> {
    this.#monsters ??= Object.fromEntries(
      readRows('monster_list', MonsterVo).map(({ id, model_id, ...own }) => {
        const monster = copyOf(UnitVo, this.monstermodellist[model_id]);
        return [id, Object.assign(monster, own, { heroId: id })];
      }),
    );
    return this.#monsters;
  }

  /** A new hero of this kind, as it joins the player. */
  getHero(id: number): HeroVo {
    const hero = new HeroVo();
    initObject(hero, this.find(id));
    return hero;
  }
  getHeroList(): UnitVo[] {
    return this.rows.sort(byRank);
  }

  getMonster(id: number): UnitVo {
    return copyOf(UnitVo, this.list1[id]);
  }
  getMonsterModel(id: number): UnitVo | undefined {
    return this.monstermodellist[id];
  }
  getMonsterModelByPic(pic: string): UnitVo | undefined {
    return Object.values(this.monstermodellist).find((model) => model.pic === pic);
  }
}
