/*
 * Finds the names of game servers by id in the server_name table.
 */
import { keyedRows, num, record, text } from '../config/loading/table';
import { single } from '../engine/single';

export class ServerNameVo extends record({ id: num, name: text }) {}

/** Names of the game servers. */
export class ServiceDefinition extends keyedRows('server_name', ServerNameVo, 'id') {
  static get instance(): ServiceDefinition {
    return single(ServiceDefinition);
  }

  /**
   * Without a row, or with an empty name, server 16 is called s16.
   */
  getService(id: number): string {
    return this.find(id)?.name || `s${id}`;
  }
}
