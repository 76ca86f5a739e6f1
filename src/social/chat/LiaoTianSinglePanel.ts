/*
 * Shows a private conversation with one player and sends texts and emojis into it. `talk` stores
 * the partner's id in the shared `LiaoTianData`, from which `read` and `say` take it; the panel
 * keeps just the name. `show` empties the list and dispatches a request through `read`, and a
 * change of `singleUpdate` lets `showLines` fill the rows from `singleList`. `showLines` also sets
 * `singlexxBol`, by which `closed` knows that messages were on show.
 */
import { Functions } from '../../config/functions';
import { UI_ID_CHAT } from '../../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { lacquer, SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label, textInput } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleHead1 } from '../../widgets/heroes/RoleHead1';
import { emojiPicker } from './EmojiPicker';
import { frame, linesPlace, toNewest, updateLines } from './frame';
import { LiaoTianData } from './LiaoTianData';
import { LiaoTianEvent, LiaoTianEvent1, LiaoTianEvent2, LiaoTianFriendEvent } from './LiaoTianEvents';
import { field, pauseLabel, smile } from './LiaoTianPanel';
import { LiaoTianRender2 } from './rows';
import { PrivateLines } from './rules';
import { maySay, Pause, TextCheck } from './sendRules';

/**
 * The list ends 6 pixels above this strip and the emoji picker 8 pixels above it, so both move
 * along when the height changes.
 */
const STRIP_HEIGHT = 104;

const LiaoTianSinglePanelSkin = skin(
  'LiaoTianSinglePanelSkin',
  SCREEN,
  ...frame(),
  label('title', { look: 'title', x: 86, y: 24, height: 44, verticalAlign: 'middle', textId: 1003621 /* 私聊 */ }),
  scrollList('bar', 'list', { ...linesPlace, bottom: STRIP_HEIGHT + 6, itemRenderer: () => LiaoTianRender2 }),
  lacquer(
    { left: 0, right: 0, bottom: 0, height: STRIP_HEIGHT },
    smile(22),
    textInput('words', { x: 90, y: 22, ...field, width: 382, textId: 1003603 /* 说点什么 */ }),
    button('sendBtn', { kind: 'claim', x: 488, y: 20, width: 128, textId: 1003604 /* 发送 */ }),
    pauseLabel(36),
  ),
  emojiPicker('emojis', { x: 12, bottom: STRIP_HEIGHT + 8, visible: false }),
);

/**
 * The first number is an argument of `getLiaotianWduNum`, the second a value of `anNiu`. They
 * belong to different countings and can't be exchanged.
 */
const [UNREAD, PRIVATE] = [3, 2];

/** Asks for the list of conversations, and which friends are online. */
export function askForTalks(): void {
  // Without the friends feature only the request for the conversations goes out.
  if (isOpen(Functions.friends)) MvcEventDispatcher.dispatch(UI_ID_CHAT, new LiaoTianFriendEvent());
  MvcEventDispatcher.dispatch(UI_ID_CHAT, new LiaoTianEvent1());
}

/** A conversation with one player. It covers the list of conversations. */
export class LiaoTianSinglePanel extends skinned(Dialog, LiaoTianSinglePanelSkin) {
  static get instance(): LiaoTianSinglePanel {
    return single(LiaoTianSinglePanel);
  }

  protected override lift = 120;
  private toName = '';
  private pause!: Pause;
  private check!: TextCheck;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const chat = LiaoTianData.instance;
    this.pause = new Pause(this, this.cdLb, this.sendBtn);
    this.check = new TextCheck(this, 2, (text) => this.say(PrivateLines.text, text));
    this.display(chat, ['singleUpdate'], this.showLines);
    this.hear(chat, ['cdChange'], () => this.pause.begin());
    this.sendBtn.on(TAP, this.sayText, this);
    this.emojis.on('choose', this.sayEmoji, this);
    this.words.on(TAP, () => this.clear());
    this.imgBg.on(TAP, () => {
      this.words.text = '';
    });
    this.btn0.on(TAP, () => {
      // An open picker closes at any time, but a hidden one opens only when no pause runs.
      this.emojis.visible = !this.emojis.visible && !this.pause.runs;
    });
    this.back.on(TAP, () => this.destory());
    this.list.on(TAP, ({ target }: Touch) => {
      // One listener serves all rows: `cellAt` finds the row, and `closest` makes sure that the
      // tap hit the portrait. Taps on the bubble or beside the rows do nothing here.
      const row = this.list.cellAt(target);
      if (row && closest(target, RoleHead1)) tellFeatures('showPlayer', row.data.sendPid);
    });
  }

  /** Opens the conversation with a player. */
  talk(pid: string | number, name: string): void {
    const chat = LiaoTianData.instance;
    // Ids come as text or as number, so '42' and 42 are the same partner, whose messages are kept.
    // For another partner the old messages go. The id has to be stored before `show`, because
    // `read` sends it.
    if (Number(pid) !== Number(chat.pid)) chat.singleList = [];
    chat.pid = pid;
    this.show(name);
  }

  /** Opens the conversation with the partner `pid` of the chat. */
  override show(name: string): void {
    this.toName = name;
    this.clear();
    this.pause.stop();
    // Emptied before the dialog appears, so that rows of the previous partner don't show until
    // `showLines` runs.
    this.list.dataProvider = [];
    super.show();
    this.read();
  }

  destory(): void {
    this.hide();
  }

  protected override closed(): void {
    const chat = LiaoTianData.instance;
    // False means that `showLines` hasn't run since the last closing, so nothing was shown that
    // could count as read.
    if (!chat.singlexxBol) return;
    chat.singlexxBol = false;
    // Messages that have come while the conversation was open count as read, too.
    if (chat.getLiaotianWduNum(UNREAD)) this.read();
    // The list behind the conversation shows its last message.
    if (chat.bol && chat.anNiu === PRIVATE) askForTalks();
  }

  private read(): void {
    MvcEventDispatcher.dispatch(UI_ID_CHAT, new LiaoTianEvent2({ pid: LiaoTianData.instance.pid }));
  }

  private showLines(): void {
    const chat = LiaoTianData.instance;
    updateLines(this.list, chat.singleList);
    // `toNewest` works with the height of the content, so it waits 100 milliseconds for the new
    // rows to count in it.
    this.after(100, () => toNewest(this.bar, this.list), 'scroll');
    chat.singlexxBol = true;
  }

  private clear(): void {
    this.words.text = '';
    this.emojis.visible = false;
  }

  private say(kind: number, message: string): void {
    this.clear();
    if (!mayEnter(Functions.chat)) return;
    const chat = LiaoTianData.instance;
    // Stored before the event goes out, so that it is in place for whatever handles the event. For
    // an emoji this is its number as text.
    chat.chuLable = message;
    const { pid: recvPid } = chat;
    MvcEventDispatcher.dispatch(UI_ID_CHAT, new LiaoTianEvent({ kind, recvPid, message, name: this.toName }));
  }

  private sayText(): void {
    const text = this.words.text.trim();
    // The picker closes even if nothing is sent, while a refused text stays in the field.
    this.emojis.visible = false;
    if (this.pause.runs || !text || !maySay('privateText', text)) return;
    if (!this.check.takes(text)) this.say(PrivateLines.text, text);
  }

  private sayEmoji(emoji: number): void {
    this.clear();
    // Private messages have no field for an id, so the emoji's number travels as the message. 7 is
    // sent as '7', and `emojiOf` turns it into picture 12 + 7 = 19.
    if (mayEnter(Functions.chat) && maySay('privateEmoji', emoji)) this.say(PrivateLines.emoji, String(emoji));
  }
}
