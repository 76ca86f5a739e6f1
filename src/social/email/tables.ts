import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** The texts of a letter. */
export class EmailVo extends record({
  emailId: from('id', num),
  type: num,
  title: text,
  /** The text, with places for the values. */
  intro: text,
  /** The kinds of the values, joined by ";", as in the texts of news. */
  client: text,
}) {}

export class EmailDefinition extends table('email', EmailVo, 'emailId') {
  static get instance(): EmailDefinition {
    return single(EmailDefinition);
  }
}
