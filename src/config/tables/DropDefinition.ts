import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { num, record, table, text } from '../loading/table';

/** Rewards by chance. A list of rewards shows `client_reward` in its place. */
export class DropVo
  extends record({
    id: num,
    /** Chance in percent that it gives anything. */
    pro: num,
    /** What it then always gives. */
    base_reward: text,
    /** Rewards of which one comes besides, each with its weight: "[item:106:1],30;[item:107:1],70". */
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
