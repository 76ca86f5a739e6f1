import { type Column, from, num, record, text } from '../../config/loading/table';

/** Written in ten thousandths. */
const ratio: Column<number, undefined> = { read: (value) => Number(value) / 10000 };

/** A hero or a monster, as its table has it. It can stand in lists of items. */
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
  /** For a monster its model's number, for a hero of the player's that hero's own. */
  declare id: number;
  declare level: number;
  /** Kind of a monster; 3 and more: a boss. */
  declare monster_job: number;
  /** The `act_type` of blows that hardly hurt a monster, if there is one. */
  declare resists?: number;
  /** 1 for heroes, 0 for monsters. */
  type = 0;
  /** Count in a list of rewards. */
  num = 0;

  /** The three job texts serve five jobs. */
  getJob(): number {
    return [0, 1, 2, 2][this.job] ?? 3;
  }

  /** A hero's shown power is its `fighting`. */
  getZdl(): number {
    return 0;
  }
}
