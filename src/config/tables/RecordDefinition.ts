import type { LogEntry } from '../../core/hooks';
import { TimeUtil } from '../../core/time/TimeUtil';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { inColor, logLine, logValue } from '../formats/logValues';
import { from, keyedRows, num, record, text } from '../loading/table';

/** How a log tells events of one kind. */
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
    const text = TimeUtil.getTimeDayTime(timeSec * SECOND) + this.txt;
    return logLine(text, this.client, params, (kind, value) => inColor('#008228', logValue(kind, value)));
  }
}

export class RecordDefinition extends keyedRows('wf_log', RecordVo, 'funid', 'type') {
  static get instance(): RecordDefinition {
    return single(RecordDefinition);
  }

  getVo(fun: number, type: number): RecordVo | undefined {
    return this.find(fun, type);
  }

  /** Finds a row by its own id. */
  getRecordVo(id: number): RecordVo | undefined {
    return this.rows.find((row) => row.id === id);
  }
}
