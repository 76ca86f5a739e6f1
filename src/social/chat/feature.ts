/*
 * Connects the chat to the rest of the game: its commands, its button, its notices, and the work
 * at sign-in and once the main screen is built. Counters in the shared `LiaoTianData` drive the
 * texts of the system. A change of `timeChange` runs `giveTip`, which adds a tip to three lists
 * and raises `chuanwenUpdate`; this in turn runs `spread`, which hands the newest rumour to the
 * running board.
 */
import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { NewsKinds } from '../../config/news';
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import { Tuning } from '../../config/tuning';
import { CORE, UI_ID_CHAT } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { controller } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { assign } from '../../engine/assign';
import { escapeMarkup } from '../../engine/markup';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import {
  LiaoTianAnyCommand,
  LiaoTianController,
  LiaoTianSingleCommand,
  LiaoTianWordXXCommand,
  LiaoTianXTCommand,
} from './LiaoTianCommands';
import { Entries, keep, LiaoTianData, SystemEntries } from './LiaoTianData';
import { chatWith, openChat } from './LiaoTianModule';
import { LiaoTianXTPanel } from './LiaoTianXTPanel';

/** The row of "wf_log" before the first tip. A tuning value has the number of tips. */
const LINE_BEFORE_TIPS = 200;
/** Seconds until the first tip, and between two tips. */
const TIP_SECONDS = 600;

/** Shows the next tip in all channels, and starts the time until the one after it. */
function giveTip(): void {
  const chat = LiaoTianData.instance;
  const tip = RecordDefinition.instance.getRecordVo(LINE_BEFORE_TIPS + chat.tiaonum)?.txt ?? '';
  keep(chat.anyXitongList, [SystemEntries.text, tip]);
  keep(chat.anyList, [Entries.text, tip]);
  keep(chat.chuanwenList, [SystemEntries.text, tip]);
  // Goes back to 0 after the last tip: with a count of 3, `tiaonum` runs 0, 1, 2, 0.
  const count = tuned(Tuning.chatTips);
  chat.tiaonum = chat.tiaonum + 1 < count ? chat.tiaonum + 1 : 0;
  chat.endSec = TIP_SECONDS;
  // The counters go up only after the lists hold the tip, because `spread` takes the last entry of
  // `chuanwenList`. Raised earlier, it would run the rumour before this one.
  chat.chuanwenUpdate++;
  chat.wordUpdate1++;
  chat.xitongUpdate++;
  chat.hdzaiXianupdate();
}

/** Lets the latest rumour run across the screen. */
function spread(): void {
  const chat = LiaoTianData.instance;
  // An empty list gives an empty text, which the board doesn't add to its queue.
  const [kind, news] = chat.chuanwenList.at(-1) ?? [SystemEntries.text, ''];
  // The board reads markup, so plain text is escaped. News from `getTxt` are markup already and
  // would show their tags as letters if escaped.
  if (kind === SystemEntries.text) LiaoTianXTPanel.instance.show(escapeMarkup(news));
  else LiaoTianXTPanel.instance.show(chat.getTxt(RecordDefinition.instance.getRecordVo(news.id), news));
}

/** The chat between players, and the texts of the system. */
export const chat = feature({
  actions: { [UI_ID_CHAT]: () => openChat() },
  controllers: [
    LiaoTianController,
    controller(CORE, LiaoTianSingleCommand, LiaoTianWordXXCommand, LiaoTianXTCommand, LiaoTianAnyCommand),
  ],
  buttons: {
    [Buttons.chat]: {
      way() {
        // `calls` asks for a time above 0, so opening the chat by the button also ends the call
        // for attention.
        LiaoTianData.instance.time = 0;
        openChat();
      },
      unread: () => LiaoTianData.instance.getLiaotianWduNum(),
      note: () => LiaoTianData.instance.singleBol,
      calls: () => LiaoTianData.instance.time > 0 && isOpen(Functions.chat),
    },
  },
  signedIn() {
    const chat = LiaoTianData.instance;
    // The countdown and the number of the tip start anew with each sign-in, before
    // `hdzaiXianupdate` is called.
    assign(chat, { endSec: TIP_SECONDS, tiaonum: 0 });
    chat.hdzaiXianupdate();
  },
  mainBuilt() {
    const chat = LiaoTianData.instance;
    BindUtil.bindSetter(spread, chat, 'chuanwenUpdate');
    BindUtil.bindSetter(giveTip, chat, 'timeChange');
    // An empty `letter` shows nothing. The kind given here is also the key under `news` below,
    // where the text of the notice and the way into the conversation stand.
    BindUtil.bindSetter(
      (letter) => letter && GetGameTishiPanel.instance.show(0, NewsKinds.letter, letter.sendPid, letter.nickName),
      chat,
      'letter',
    );
  },
  linkRestored: () => LiaoTianData.instance.forget(),
  news: {
    [NewsKinds.letter]: {
      pic: '225_json.225_9',
      text: 1003625 /* {0}给你发来消… */,
      // The sender's name takes the place of {0} in the text.
      value: ({ name }) => name,
      leads: ({ pid, name }) => chatWith(pid, name),
    },
  },
});
