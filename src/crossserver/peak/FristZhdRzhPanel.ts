/*
 * Lists the player's past matches as lines of text, newest first. Each opening requests the log,
 * and when logChange signals new entries, the lines are built again from record templates, with
 * the time in front and the player's name filled in.
 */
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getReplaceString } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { LogPop } from '../LogPop';
import { FristZhdData } from './FristZhdData';
import { FristZhdRzhEvent } from './FristZhdEvents';

/** Green for paper, as the usual green is for dark backgrounds. */
const lit = (text: string): string => `<font color="#28721a">${text}</font>`;

/** How the player's last matches went. */
export class FristZhdRzhPanel extends LogPop {
  static get instance(): FristZhdRzhPanel {
    return single(FristZhdRzhPanel);
  }

  protected override hasButton = true;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(FristZhdData.instance, ['logChange'], this.showLog);
    this.showLog();
  }

  /** The lines of the last time stay until the server answers. */
  override show(): void {
    MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdRzhEvent());
    super.show();
  }

  private showLog(): void {
    // The times are converted to numbers before they are subtracted, and sorting a copy leaves the
    // shared log in its own order.
    const newestFirst = FristZhdData.instance.log.toSorted((a, b) => Number(b.time) - Number(a.time));
    const lines = newestFirst.flatMap(({ id, name, time }) => {
      const line = RecordDefinition.instance.getRecordVo(Number(id));
      // An entry whose id has no record adds no line.
      return line ? this.lineOf(line.txt, name, Number(time)) : [];
    });
    this.tell(lines);
  }

  private lineOf(template: string, name: string, time: number): string {
    // The name is escaped before it is coloured. The other way round, the font tag itself would be
    // shown as text.
    return lit(TimeUtil.getTimeDayTime(time)) + getReplaceString(template, lit(escapeMarkup(name)));
  }
}
