import { HuoDongData } from '../../activity/hub/HuoDongData';
import { type LogEntry, RecordDefinition } from '../../config/tables/RecordDefinition';
import { CORE, UI_ID_YAOYUAN } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, cover, paperInner, popupFrame } from '../../core/ui/style';
import { button, group, richLabel, scroller } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { YaoyuanData } from '../../modes/yaoyuan/YaoyuanData';
import { YaoyuanEvent } from '../../modes/yaoyuan/YaoyuanEvents';
import { Dialog } from '../dialogs/Dialog';
import { RecordEvent } from './RecordEvents';

const WIDTH = 592;
const lines = { look: 'onPaper', size: 20, width: WIDTH - 76, lineSpacing: 8 } as const;
const window = { x: 18, y: 14, width: WIDTH - 72, horizontal: false } as const;

export const RecordPanelSkin = skin(
  'RecordPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: WIDTH, height: 800, title: 'title', close: 'btn0' },
    bandTitle('title0', { y: 50, width: 260 }),
    paperInner({ y: 98, height: 320 }, scroller('bar0', { ...window, height: 292 }, richLabel('txt0', lines))),
    bandTitle('title1', { y: 432, width: 260 }),
    paperInner(
      { y: 480, height: 220 },
      scroller('bar1', { ...window, height: 192 }, group('group', { width: window.width }, richLabel('txt1', lines))),
    ),
    button('btn1', { y: 714, centerX: 0, width: 150 }),
  ),
);

/** What the server tells of the last events: those of all players, and the player's own. */
interface RecordInfo {
  allLog?: LogEntry[];
  selfLog?: LogEntry[];
}

/** Events whose lines also run over the board of the golden eggs. */
const EGGS = 41;
const NOTHING = '暂无记录';

/** What has happened lately in a function of the game: `RecordPanel.instance.show(23, 1002216)`. */
export class RecordPanel extends skinned(Dialog, RecordPanelSkin) {
  static get instance(): RecordPanel {
    return single(RecordPanel);
  }

  protected override closeParts = ['btn0', 'btn1'];
  protected override texts = { btn1: 1000002, title: 1002203, title1: 1002217 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.txt1.on('link', this.visitGarden, this);
  }

  /** The lines of the last time stay until the server answers. */
  override show(logType: number, title: number | string): void {
    if (!logType) return;
    MvcEventDispatcher.dispatch(CORE, new RecordEvent(logType));
    this.title0.text = getLanguage(title);
    super.show();
  }

  setData({ allLog, selfLog }: RecordInfo): void {
    const { zaLablelist } = HuoDongData.instance;
    zaLablelist.length = 0;
    if (Array.isArray(allLog)) {
      const told = tell(allLog);
      zaLablelist.push(...told.filter(({ fun }) => fun === EGGS).map(({ line }) => line));
      this.txt0.markup = joined(told);
    }
    if (Array.isArray(selfLog)) {
      this.txt1.markup = joined(tell(selfLog));
      this.txt1.height = this.group.height = this.txt1.textHeight + 10;
    }
  }

  /** A line can name a garden that the player may repay a visit. */
  private visitGarden(pid: string): void {
    YaoyuanData.instance.pid = -1;
    MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, new YaoyuanEvent(Number(pid), true));
    this.hide();
  }
}

/** The newest first; events that no line is written for are left out. */
const tell = (log: LogEntry[]): { fun: number; line: string }[] =>
  log
    .toSorted((a, b) => b.timeSec - a.timeSec)
    .flatMap((entry) => {
      const record = RecordDefinition.instance.getVo(entry.type, entry.state);
      return record ? { fun: record.funid, line: record.getTxt(entry) } : [];
    });

const joined = (told: { line: string }[]): string => told.map(({ line }) => line).join('\n') || NOTHING;

export const RecordCommand = command(RmList.RECORD_INFO, {
  body: ({ logType }: RecordEvent) => ({ logType }),
  reply: (info?: RecordInfo) => info && RecordPanel.instance.setData(info),
});
