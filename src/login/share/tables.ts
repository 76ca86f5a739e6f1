import { keyedRows, num, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** What a player gets for something done on the channel: 1 and 2 shared, 3 followed, 4 small client, 5 real name. */
export class ShareRewardVo extends record({ id: num, pic: text, reward: text }) {}

export class ShareRewardDefinition extends keyedRows('share', ShareRewardVo, 'id') {
  static get instance(): ShareRewardDefinition {
    return single(ShareRewardDefinition);
  }

  getVo(id: number): ShareRewardVo | undefined {
    return this.find(id);
  }
}
