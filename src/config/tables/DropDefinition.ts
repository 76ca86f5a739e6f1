import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { num, record, table, text } from '../loading/table';

/** Rewards by chance. Lists of rewards show `client_reward` instead. */
export class DropVo
  extends record({
    id: num,
    /** Chance in percent that the player gets anything. */
    pro: num,
    /** What the player gets for certain in that case. */
    base_reward: text,
    /** The player also gets one of these rewards. Each has its weight: "[item:106:1],30;[item:107:1],70". */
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
