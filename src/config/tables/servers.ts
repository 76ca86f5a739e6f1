import { single } from '../../engine/single';
import { keyedRows, num, record, text } from '../loading/table';

export class ServerNameVo extends record({ id: num, name: text }) {}

/** What game servers are called. */
export class ServiceDefinition extends keyedRows('server_name', ServerNameVo, 'id') {
  static get instance(): ServiceDefinition {
    return single(ServiceDefinition);
  }

  getService(id: number): string {
    return this.find(id)?.name || `s${id}`;
  }
}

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
