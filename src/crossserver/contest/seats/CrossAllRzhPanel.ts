/*
 * Fills a log window with news about the seats: showing the window sends an event that asks for
 * news, and a change of newsUpdate in CrossServiceData makes refresh turn the entries into text.
 */
import { RecordDefinition } from '../../../config/tables/RecordDefinition';
import { UI_ID_CROSSSERVICE } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { single } from '../../../engine/single';
import { SECOND } from '../../../engine/units';
import { LogPop } from '../../LogPop';
import { CrossServiceData } from '../CrossServiceData';
import { CrossAllRzhEvent } from '../SeatEvents';

/** What has happened on the mountain, the newest first. */
export class CrossAllRzhPanel extends LogPop {
  static get instance(): CrossAllRzhPanel {
    return single(CrossAllRzhPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(CrossServiceData.instance, ['newsUpdate'], this.refresh);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossAllRzhEvent());
  }

  private refresh(): void {
    // An entry is a triple of record number, parameters and time; the time is divided by SECOND
    // because the record wants it as timeSec. A number without a record yields an empty list,
    // which flatMap drops, so it leaves no gap in the log.
    const lines = CrossServiceData.instance.news.flatMap(([line, params, time]) => {
      const entry = { type: 0, state: 0, timeSec: Number(time) / SECOND, params };
      return RecordDefinition.instance.getRecordVo(Number(line))?.getTxt(entry) ?? [];
    });
    this.tell(lines);
  }
}
