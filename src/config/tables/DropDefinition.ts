import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { num, record, table, text } from '../loading/table';

/** Rewards by chance. Lists of rewards show `client_reward` instead. */
export class DropVo
  extends record({
    id: num,
    /** Chance in percent that it gives anything. */
    pro: num,
    /** What it always gives then. */
    base_reward: text,
    /** It also gives one of these rewards, each with its weight: "[item:106:1],30;[item:107:1],70". */
    random_reward: text,
    client_reward: text,
  })
  implements IItemDisplay
{
  name = '';
  pic = '';
  quality = 0;
  num = 0;
}

export class DropDefinition extends table('drop_list', DropVo, 'id') {
  static get instance(): DropDefinition {
    return single(DropDefinition);
  }
}
