import { from, num, record, text } from '../config/loading/table';
import { Reaches } from './rules';

/** Kinds of skills: a plain blow, and the great skill, announced with its name. Others are cast. */
export const [BLOW, GREAT] = [1, 2];

/** A skill: what it does in battle, and how it looks there. */
export class SkillVo extends record({
  id: num,
  type: from('skill_type', num),
  /** The fury that a hero's great skill needs. A hero can't have more. */
  skill_fury: num,
  /** The units that the skill reaches: codes joined by ";", as `Reaches` has them. */
  act_range: text,
  name: text,
  /** {0} is the place of the damage in percent. */
  intro: text,
  hit_eff: from('pic_name', text),
  /** Effect of the skill itself. */
  pic: text,
  /** Plays on a target instead of `pic`, if the target is on the side that the skill aims at. */
  buff_pic: text,
  /** Joined by ";"; the first is the damage in hundredths of a percent. */
  act_percent: text,
  /** How often the effect plays. */
  effectNumber: from('effect_number', num),
  start_eff: text,
  /** Picture of the skill's name, without the ending. */
  txt_pic: text,
}) {
  isActType(code: string | number): boolean {
    return Boolean(this.act_range?.startsWith(String(code)));
  }

  /** Whether the skill aims at foes. */
  isToEnergy(): boolean {
    return !this.act_range || Number(this.act_range.split(';', 1)[0]) < Reaches.self;
  }
}
