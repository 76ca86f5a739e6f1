import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** Texts of the game's own letters. */
export class EmailVo extends record({
  emailId: from('id', num),
  type: num,
  title: text,
  /** The text, with a place for each value. */
  intro: text,
  /** The values' kinds, joined by ";", as in log lines. */
  client: text,
}) {}

export class EmailDefinition extends table('email', EmailVo, 'emailId') {
  static get instance(): EmailDefinition {
    return single(EmailDefinition);
  }
}
