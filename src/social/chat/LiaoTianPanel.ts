/*
 * Builds the strip where players write to the world channel, with an emoji picker and a sheet of
 * ready phrases that open above it. Typed text, a phrase and an emoji each pass a check of their
 * own and end in `say`, which clears the strip and dispatches one event with a kind, an id and a
 * message. `cdChange` in the shared `LiaoTianData` begins a `Pause`; while it runs, typed text
 * isn't sent and neither the picker nor the phrases open. The tick box sends nothing and only
 * changes that shared data.
 */
import { Functions } from '../../config/functions';
import { UI_ID_CHAT } from '../../core/constants';
import { mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { lacquer, paper } from '../../core/ui/style';
import { UIComponent } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, checkBox, label, textInput } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { emojiPicker } from './EmojiPicker';
import { PHRASES } from './LiaoTianCommands';
import { LiaoTianData } from './LiaoTianData';
import { LiaoTianWordEvent } from './LiaoTianEvents';
import { Lines, LONGEST, PHRASE_COUNT } from './rules';
import { maySay, Pause, TextCheck } from './sendRules';

/** Height of the strip where players write. */
export const STRIP_HEIGHT = 140;
const PICKER_HEIGHT = 330;
/**
 * With n phrases the sheet is n * 52 + 32 high, which leaves 16 pixels above the first and below
 * the last. It ends at 330 - 8 = 322, just above the strip.
 */
const PHRASE_HEIGHT = 52;

/** The field for a message. Beside it are the button for emojis and the one that sends. */
export const field = { width: 324, height: 60, maxChars: LONGEST } as const;
export const smile = (y: number) => button('btn0', { kind: 'plain', up: '225_json.smile', x: 20, y });
/** A label that counts down over the button that sends. */
export const pauseLabel = (y: number) =>
  label('cdLb', { look: 'heading', x: 488, y, width: 128, align: 'center', visible: false, touchEnabled: false });

const LiaoTianPanelSkin = skin(
  'LiaoTianPanelSkin',
  { width: 640, height: PICKER_HEIGHT + STRIP_HEIGHT, touchThrough: true },
  emojiPicker('emojis', { x: 12, y: -8, visible: false }),
  paper(
    'writing',
    {
      y: PICKER_HEIGHT - 8 - PHRASE_COUNT * PHRASE_HEIGHT - 32,
      height: PHRASE_COUNT * PHRASE_HEIGHT + 32,
      visible: false,
    },
    each('phrase', PHRASE_COUNT, (k) =>
      button('', {
        kind: 'plain',
        look: 'onPaper',
        x: 16,
        y: 16 + k * PHRASE_HEIGHT,
        width: 584,
        height: PHRASE_HEIGHT,
      }),
    ),
  ),
  lacquer({ left: 0, right: 0, y: PICKER_HEIGHT, height: STRIP_HEIGHT }),
  smile(PICKER_HEIGHT + 20),
  textInput('words', { x: 90, y: PICKER_HEIGHT + 20, ...field, textId: 1003603 /* 说点什么 */ }),
  button('up', { kind: 'plain', up: '225_json.lines', x: 418, y: PICKER_HEIGHT + 20 }),
  button('down', { kind: 'plain', up: '225_json.linesOn', x: 418, y: PICKER_HEIGHT + 20, visible: false }),
  button('sendBtn', { kind: 'claim', x: 488, y: PICKER_HEIGHT + 18, width: 128, textId: 1003604 /* 发送 */ }),
  pauseLabel(PICKER_HEIGHT + 34),
  checkBox('istrue', { x: 24, y: PICKER_HEIGHT + 90 }),
  label('lb', { look: 'note', x: 74, y: PICKER_HEIGHT + 98, textId: 1003602 /* 只看主公发言 */ }),
);

/** The part of the world channel where players write. */
class LiaoTianPanel extends skinned(UIComponent, LiaoTianPanelSkin) {
  private pause!: Pause;
  private check!: TextCheck;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.pause = new Pause(this, this.cdLb, this.sendBtn);
    // `sayText` sends a text itself only if `takes` returns false. Otherwise sending is left to
    // this callback.
    this.check = new TextCheck(this, 1, (text) => this.say(Lines.text, 0, text));
    this.watch(LiaoTianData.instance, ['cdChange'], () => this.pause.begin());
    this.sendBtn.on(TAP, this.sayText, this);
    this.emojis.on('choose', this.sayEmoji, this);
    // Phrases are numbered from 1: the button with k = 0 shows text `PHRASES` + 1 and sends 1. The
    // row that displays the message adds the number to `PHRASES` again, so both places have to
    // count alike.
    for (let k = 0; k < PHRASE_COUNT; k++) {
      const phrase = this[`phrase${k}`];
      phrase.textId = PHRASES + k + 1;
      phrase.on(TAP, () => this.sayPhrase(k + 1));
    }
    this.words.on(TAP, () => this.clear());
    this.up.on(TAP, () => {
      if (this.pause.runs) return;
      this.clear();
      this.openPhrases(true);
    });
    this.down.on(TAP, () => this.clear());
    this.btn0.on(TAP, () => {
      if (this.pause.runs) return;
      // Has to be read before `clear`, which hides the picker. Read afterwards, it would be true
      // each time, and a second tap could not close the picker.
      const opens = !this.emojis.visible;
      this.clear();
      this.emojis.visible = opens;
    });
    this.istrue.on('change', (ticked: boolean) => {
      this.words.text = '';
      const chat = LiaoTianData.instance;
      // Both values are set before the counter goes up, so that whatever reacts to the counter
      // finds the new choice.
      assign(chat, { anNiu: 0, boolAny: !ticked });
      chat.xitongUpdate1++;
    });
  }

  /** The panel stays at the lower edge and keeps its height. */
  override onResizePanel(): void {}

  /** Clears everything that was chosen or written before. */
  override show(): void {
    super.show();
    this.clear();
    this.pause.stop();
  }

  private clear(): void {
    this.words.text = '';
    this.emojis.visible = false;
    this.openPhrases(false);
  }

  /**
   * `up` and `down` lie at the same place, so exactly one of them may be visible.
   */
  private openPhrases(opens: boolean): void {
    this.writing.visible = this.down.visible = opens;
    this.up.visible = !opens;
  }

  /**
   * Clears first, so the text is gone from the field even if the chat may not be entered. Callers
   * therefore pass the message along instead of leaving it in `words`.
   */
  private say(kind: number, id: number, message = ''): void {
    this.clear();
    if (mayEnter(Functions.chat)) MvcEventDispatcher.dispatch(UI_ID_CHAT, new LiaoTianWordEvent({ kind, id, message }));
  }

  private sayText(): void {
    const text = this.words.text.trim();
    // Spaces alone count as empty after `trim`. Whatever is refused here stays in the field, and
    // `maySay` is asked only when there is a text and no pause.
    if (this.pause.runs || !text || !maySay('text', text)) return;
    if (!this.check.takes(text)) this.say(Lines.text, 0, text);
  }

  private sayPhrase(phrase: number): void {
    this.words.text = '';
    // Without access to the chat the sheet closes; if only `maySay` refuses, it stays open for
    // another choice.
    if (!mayEnter(Functions.chat)) this.clear();
    else if (maySay('phrase', phrase)) this.say(Lines.phrase, phrase);
  }

  private sayEmoji(emoji: number): void {
    // Closes the picker before the checks, so it is gone even if the emoji is refused.
    this.clear();
    if (mayEnter(Functions.chat) && maySay('emoji', emoji)) this.say(Lines.emoji, emoji);
  }
}
export const liaoTianPanel = part(LiaoTianPanel);
