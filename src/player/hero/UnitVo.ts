import { type Column, from, num, record, text } from '../../config/loading/table';

/** A column of ratios, which the table holds in ten thousandths. */
const ratio: Column<number, undefined> = { read: (value) => Number(value) / 10000 };

/** A hero or a monster, as a row of its table. Lists of items can show it, too. */
export class UnitVo extends record({
  heroId: from('id', num),
  pic: text,
  name: text,
  country: num,
  intro: text,
  intro2: text,
  quality: num,
  job: from('hero_job', num),
  act_type: num,
  act_range: num,
  pic_size: num,
  skill_hero: num,
  skill: num,
  title: text,
  getform_intro: text,
  act_time: num,
  act_fury: num,
  att: num,
  def: num,
  m_def: num,
  hp: num,
  fighting: num,
  fury_base: num,
  fury: from('fury_base', num),
  awaken_title: text,
  hitRate: from('hit', num),
  missRate: from('miss', num),
  crtRate: from('crt', num),
  antiRate: from('ant', num),
  ampRate: from('att_add', num),
  drRate: from('att_res', num),
  skillAddRate: from('skill_add', num),
  skillResRate: from('skill_res', num),
  eat_quality: text,
  sort: num,
  stage: num,
  coefficient: ratio,
  e_mold: num,
  raise: num,
  awaken: num,
  exchange_awaken_item: text,
  levelup_id: num,
  recruit_gold: num,
  recruit_pub: num,
  recruit_vip: num,
}) {
  /** For monsters the number of the model, for the player's heroes the hero's own id. */
  declare id: number;
  declare level: number;
  /** The kind of a monster. From 3 on it is a boss. */
  declare monster_job: number;
  /** 1 for heroes, 0 for monsters. */
  type = 0;
  /** How many there are, in a list of rewards. */
  num = 0;

  /** Picks one of the three texts for jobs; five jobs share them. */
  getJob(): number {
    return [0, 1, 2, 2][this.job] ?? 3;
  }

  /** The shown power of a hero is in `fighting`. */
  getZdl(): number {
    return 0;
  }
}
