import type { RowOf } from '../../src/config/loading/table';
import type { EmailVo } from '../../src/social/mail/tables';
import type { Table } from '../data/tables';

const letter: RowOf<typeof EmailVo> = {
  id: 108,
  type: 1,
  title: '秘境捷报',
  intro: '好友赶来助阵，{0}的石像已经倒下。这是它守着的东西，请收好。',
  client: '9',
};

export default { table: 'email', part: 3, rows: [letter] } satisfies Table;
