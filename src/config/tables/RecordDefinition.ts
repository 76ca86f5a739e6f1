import { getReplaceString } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { logValues } from '../formats/logValues';
import { from, keyedRows, num, record, text } from '../loading/table';

/** What the server says of one event. */
export interface LogEntry {
  /** Function and, within it, kind of event. */
  type: number;
  state: number;
  timeSec: number;
  /** Values joined by "#". */
  params: string;
}

const PLACES = 11;

/** How the events of one kind are told. */
export class RecordVo extends record({
  id: num,
  funid: from('function', num),
  type: num,
  txt: text,
  /** Kind of each value, joined by ";". */
  client: text,
}) {
  /** The event as a line of markup: its time and the text with its values. */
  getTxt({ timeSec, params }: LogEntry): string {
    const kinds = this.client.split(';');
    const values = params
      .split('#')
      .map((value, k) => `<font color="#008228" >${(logValues[kinds[k]] ?? escapeMarkup)(value)}</font>`);
    const places = Array.from({ length: PLACES }, (_, k) => values[k] ?? '');
    return getReplaceString(TimeUtil.getTimeDayTime(timeSec * 1000) + this.txt, ...places);
  }
}

export class RecordDefinition extends keyedRows('wf_log', RecordVo, 'funid', 'type') {
  static get instance(): RecordDefinition {
    return single(RecordDefinition);
  }

  getVo(fun: number, type: number): RecordVo | undefined {
    return this.find(fun, type);
  }

  /** By the line's own id. */
  getRecordVo(id: number): RecordVo | undefined {
    return this.rows.find((row) => row.id === id);
  }
}
