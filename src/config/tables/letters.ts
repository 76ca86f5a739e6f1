import { single } from '../../engine/single';
import { from, keyedRows, num, record, table, text } from '../loading/table';

/** How letters of the game itself are worded. */
export class EmailVo extends record({
  emailId: from('id', num),
  type: num,
  title: text,
  /** With a place for each value. */
  intro: text,
  /** The values' kinds, joined by ";", as in log lines. */
  client: text,
}) {}

export class EmailDefinition extends table('email', EmailVo, 'emailId') {
  static get instance(): EmailDefinition {
    return single(EmailDefinition);
  }
}

/** A line of a dialogue. */
export class StoryVo extends record({
  id: num,
  /** The dialogue, and the line's place in it from 1. */
  story_id: num,
  group: num,
  /** Empty: the player. */
  npc_name: text,
  npc_pic: text,
  /** 1: stands on the left. */
  type: num,
  content: text,
  /** Words for the places in the line, joined by ";". */
  txt_colour: text,
  /** Where the speaker stands who stands neither left nor right. */
  npc_xy: text,
  voice: text,
  /** 1: looks the other way. */
  reverse: num,
}) {}

export class StoryDefinition extends keyedRows('client_story', StoryVo, 'id') {
  static get instance(): StoryDefinition {
    return single(StoryDefinition);
  }

  getVo(dialogue: number, line: number): StoryVo | undefined {
    return this.rows.find(({ story_id, group }) => story_id === dialogue && group === line);
  }
}
