import { single } from '../../engine/single';
import { keyedRows, num, record, text } from './table';

export class ConfigVo extends record({ id: num, value: text }) {}

/** Tuning values by number. Each is a number, a list or a reward string. The code that reads a value knows which. */
export class ConfigDefinition extends keyedRows('game_config', ConfigVo, 'id') {
  static get instance(): ConfigDefinition {
    return single(ConfigDefinition);
  }

  getValueById(id: number): string | undefined {
    return this.find(id)?.value;
  }
}

/** A tuning value that is a list or a price. */
export const tunedText = (id: number): string => ConfigDefinition.instance.getValueById(id) ?? '';

/** A tuning value that is a number. */
export const tuned = (id: number): number => Number(tunedText(id));
