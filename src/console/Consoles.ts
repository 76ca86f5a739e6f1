/*
 * Shows the testers' console, whose buttons and text field both end in lines such as `addItem|…`.
 * Buttons send theirs at once through `sendLine`, while typed lines pass through `send`, which
 * echoes them and keeps those for the tutorial on the client. What goes to the server travels as a
 * `ConsoleEvent` to `ConsoleCommand`, which writes the outcome back into the same output.
 */
import { some } from '../config/items';
import { ConfigManager } from '../config/loading/ConfigManager';
import { command } from '../core/mvc/command';
import { RmList } from '../core/net/RmList';
import { ErrorCode } from '../core/text/ErrorCode';
import { closeButton, paper, paperInner } from '../core/ui/style';
import { type Component, TAP } from '../engine/component';
import { button, label, scroller, textInput } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned, View } from '../engine/skin';
import { Stage } from '../engine/stage';
import { GuideData } from '../mainscene/tutorial/GuideData';
import { EquipDefinition } from '../player/equip/tables';
import { UnitDefinition } from '../player/hero/tables';
import { visit } from '../widgets/visit';
import { ConsoleEvent, sendLine } from './ConsoleEvents';
import { ConsolePanel } from './ConsolePanel';

const grants = { y: 84, width: 138, kind: 'second' } as const;

const ConsolesSkin = skin(
  'ConsolesSkin',
  { width: 640, height: 460 },
  paper({ x: 0, width: 640, height: 460 }),
  label('titleLb', { look: 'onPaper', size: 20, x: 24, y: 20 }),
  closeButton('closeBtn', { right: 14, top: 14 }),
  button('onekey', { ...grants, x: 20, text: '武将' }),
  button('goodsBtn', { ...grants, x: 174, text: '道具' }),
  button('equipBtn', { ...grants, x: 328, text: '装备' }),
  button('resourcesBtn', { ...grants, x: 482, text: '资源' }),
  paperInner(
    { y: 156, height: 216 },
    scroller(
      'bar',
      { x: 14, y: 10, width: 572, height: 196, horizontal: false },
      label('output', { look: 'noteOnPaper', size: 18, width: 572 }),
    ),
  ),
  textInput('input', { x: 20, y: 382, width: 450, height: 58 }),
  button('sendBtn', { x: 482, y: 380, width: 138, text: '发送' }),
);

/** Number of pieces of equipment that one tap gives. They begin with the lowest id. */
const PIECES = 41;
/**
 * Put together once, so that the button for resources grants all of them with a single line.
 */
const RESOURCES = some({
  gold: 9999999,
  copper: 999999999,
  hero_exp: 999999999,
  lord_exp: 99999999,
  hero_soul: 9999999,
  iron: 99999999,
  arrow: 9999999,
  renown: 9999999,
  hero_point: 9999999,
  star_point: 9999999,
  stardust: 9999999,
  lord_points: 9999999,
});

/** The testers' console. It sends lines to the server and grants goods. */
export class Consoles extends skinned(View, ConsolesSkin) {
  static get instance(): Consoles {
    return single(Consoles);
  }

  protected override childrenCreated(): void {
    // The global number is used only if the configuration has null or undefined here.
    const version = ConfigManager.instance.getConfig('versionId') ?? globalThis.versionId;
    this.titleLb.text = `调试控制台\n版本：${version}`;
    // The functions look up `ConsolePanel.instance` and the tables' rows only at the tap, so
    // building the console doesn't need them yet.
    const actions: [Component, () => void][] = [
      [this.sendBtn, () => this.send()],
      [
        this.onekey,
        () =>
          grant(
            'hero',
            UnitDefinition.instance.rows.map(({ heroId }) => heroId),
          ),
      ],
      [this.goodsBtn, () => ConsolePanel.instance.show()],
      [this.equipBtn, () => grant('equip', EquipDefinition.instance.rows.map(({ itemId }) => itemId).slice(0, PIECES))],
      [this.resourcesBtn, () => sendLine(`addItem|${RESOURCES};`)],
      [this.closeBtn, () => this.hide()],
    ];
    for (const [part, action] of actions) part.on(TAP, action);
  }

  show(): void {
    this.y = 200;
    Stage.instance.addChild(this);
    this.input.focus();
  }
  hide(): void {
    this.removeFromParent();
  }

  /** Adds a line to the output. */
  trace(...values: unknown[]): void {
    // Null and undefined leave a gap instead of being spelled out.
    const line = values.map((value) => value ?? '').join(' ');
    this.output.text = this.output.text ? `${this.output.text}\n${line}` : line;
    // Keeps the newest line in view. A text 500 high in the bar of 196 scrolls to 304; a text that
    // fits would give a negative number and stays at 0.
    this.bar.scrollV = Math.max(0, this.output.textHeight - this.bar.height);
  }

  private send(): void {
    const { text } = this.input;
    // With resources other than `zh_CN`, or with nothing typed, the tap has no effect and the
    // field keeps its text.
    if (ConfigManager.instance.getConfig('resVersion') !== 'zh_CN' || !text) return;
    this.trace(text);
    this.input.text = '';
    // For "gk|12" the argument is "12"; without a bar it is empty. The server gets the whole line,
    // not just this part.
    const [, argument = ''] = text.split('|');
    // "guideFun" contains "guide", so it has to be tested first, or its lines would end up in
    // `jump`.
    if (text.includes('guideFun')) this.startGuide(argument);
    else if (text.includes('guide')) this.jump(argument);
    else sendLine(text);
  }

  /** Repeats a lesson of the tutorial. With "guideFun|104;8", it is lesson 104, as if function 8 had just opened. */
  private startGuide(argument: string): void {
    // "104;8" becomes 104 and 8. A missing number is undefined, and letters become NaN. Both lead
    // to the toast, as do 0 and a lesson that `replay` turns down, and the console then stays
    // open.
    const [group, fun] = argument.split(';').map(Number);
    if (group && fun && GuideData.instance.replay(group, fun)) this.hide();
    else ErrorCode.addCode(0, '输入的有误');
  }

  /** Opens a place in the game, as the tutorial's links do: "guide|1,203,0". */
  private jump(link: string): void {
    if (!link) {
      ErrorCode.addCode(0, '输入的跳转有误');
      return;
    }
    // The console lies on the stage itself and would otherwise remain over the place that opens.
    this.hide();
    visit(link);
  }
}

/**
 * Ids 5 and 7 of "hero" give `addItem|[hero:5:1];[hero:7:1];`. All goods share one line, so one
 * outcome is reported for the whole grant.
 */
const grant = (coding: string, ids: number[]): void =>
  sendLine(`addItem|${ids.map((id) => `[${coding}:${id}:1];`).join('')}`);

/**
 * Only the outcome is written here. A typed line already stands above it, but a button's line
 * never appears in the output.
 */
export const ConsoleCommand = command(ConsoleEvent, RmList.CONSOLE_REQUEST, {
  body: ({ txt }) => ({ txt }),
  reply: () => Consoles.instance.trace('发送成功！'),
  refused: () => Consoles.instance.trace('发送失败！'),
});
