import { RecordDefinition } from '../../config/tables/RecordDefinition';
import { CORE } from '../../core/constants';
import { fromFeatures } from '../../core/feature';
import type { LogEntry } from '../../core/hooks';
import { command } from '../../core/mvc/command';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { PADDING, paperInner, plaque, SCREEN } from '../../core/ui/style';
import { button, group, richLabel, scroller } from '../../engine/kit';
import type { RichLabel } from '../../engine/richLabel';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RecordEvent } from './RecordEvents';

// The scroll bar stands beside the lines.
const lines = { look: 'noteOnPaper', width: 608 - 4 * PADDING, lineSpacing: 12 } as const;
const window = {
  left: PADDING,
  right: 4,
  top: PADDING,
  bottom: PADDING,
  horizontal: false,
  bars: 'always',
} as const;
/** Top of the first field. Below it are the least and the greatest height of the two fields. */
const FIRST_FIELD_Y = 98;
const LEAST_HEIGHT = 76;
const mostHeights = [352, 260] as const;

const RecordPanelSkin = skin(
  'RecordPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 890, textId: 1002203 /* 战报 */, close: 'btn0' },
    plaque('heading', { y: 48 }),
    paperInner('allField', { y: FIRST_FIELD_Y }, scroller('bar0', window, richLabel('allText', lines))),
    group(
      'own',
      { left: 0, right: 0 },
      plaque('title1', { source: 'kit_json.plaqueBlue', textId: 1002217 /* 我的记录 */ }),
      paperInner(
        'ownField',
        { y: 50 },
        scroller('bar1', window, group('group', { width: lines.width }, richLabel('ownText', lines))),
      ),
    ),
    button('btn1', { bottom: 32, centerX: 0, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** The latest events, as the server sends them: those of all players, and the player's own. */
interface RecordInfo {
  allLog?: LogEntry[];
  selfLog?: LogEntry[];
}

/** Shows the latest events of a function: `RecordPanel.instance.show(Functions.boats, 1002216)`. */
export class RecordPanel extends skinned(Dialog, RecordPanelSkin) {
  static get instance(): RecordPanel {
    return single(RecordPanel);
  }

  protected override closeParts = ['btn1'];
  /** The function whose events are shown. */
  private logType = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.ownText.on('link', (target: string) => {
      fromFeatures('logs', this.logType)?.follow?.(target);
      this.hide();
    });
  }

  /** The old lines stay until the server has answered. */
  override show(logType: number, title: number | string): void {
    if (!logType) return;
    this.logType = logType;
    MvcEventDispatcher.dispatch(CORE, new RecordEvent({ logType }));
    this.heading.text = getLanguage(title);
    super.show();
    this.arrange();
  }

  setData({ allLog, selfLog }: RecordInfo): void {
    if (Array.isArray(allLog)) showLog(this.allText, allLog);
    if (Array.isArray(selfLog)) {
      showLog(this.ownText, selfLog);
      this.ownText.height = this.group.height = this.ownText.textHeight + 10;
    }
    this.arrange();
  }

  /** Makes each field as high as its text, as far as there is room. */
  private arrange(): void {
    const [all, ownHeight] = [this.allText, this.ownText].map(({ textHeight }, k) =>
      Math.min(Math.max(textHeight + 3 * PADDING, LEAST_HEIGHT), mostHeights[k]),
    );
    this.allField.height = all;
    this.own.y = FIRST_FIELD_Y + all + 10;
    this.ownField.height = ownHeight;
    this.panel.height = this.own.y + 50 + ownHeight + 120;
  }
}

const newestFirst = (log: LogEntry[] = []): LogEntry[] => log.toSorted((a, b) => b.timeSec - a.timeSec);

/** Shows the events as text. Those without a text in the table are left out. */
function showLog(label: RichLabel, log: LogEntry[]): void {
  const lines = newestFirst(log).flatMap(
    (entry) => RecordDefinition.instance.getVo(entry.type, entry.state)?.getTxt(entry) ?? [],
  );
  label.markup = lines.join('\n');
}

export const RecordCommand = command(RecordEvent, RmList.RECORD_INFO, {
  body: ({ logType }) => ({ logType }),
  reply(info, { logType }) {
    if (!info) return;
    fromFeatures('logs', logType)?.told?.(newestFirst(info.allLog));
    RecordPanel.instance.setData(info);
  },
});
