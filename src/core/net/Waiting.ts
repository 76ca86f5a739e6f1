import { clock } from '../../engine/clock';
import { draw } from '../../engine/component';
import { skin, skinned, View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stageName } from '../ui/style';
import { SocketService } from './SocketService';

/** Milliseconds without an answer after which a sign says that the game waits for the server. */
const SIGN_DELAY = 400;
/** Milliseconds without an answer after which the link counts as dead, even if no error has come. */
const LINK_TIMEOUT = 15_000;
/** Milliseconds for which taps still rest after a long wait: an earlier tap was meant for what stood there before. */
const REST_AFTER = 300;
/** Place of the sign: below the header and the clock of a fight, and above the head of whoever speaks. */
const SIGN_TOP = 204;
/** Milliseconds that the screen takes to show what an answer has changed. Then a tap that was held back may count. */
const REDRAW_TIME = 50;

const WaitingSignSkin = skin(
  'WaitingSignSkin',
  { width: 640, height: 44 },
  stageName('note', { centerX: 0, text: '正在等待服务器' }),
);
class WaitingSign extends skinned(View, WaitingSignSkin) {}

/** Ignores taps while the server owes the answer to a deed, as what is on the screen is about to change; a sign tells of it. */
export class Waiting {
  private sign?: WaitingSign;
  private restsUntil = 0;
  private rested = 0;

  constructor() {
    Stage.instance.rests = () => SocketService.instance.owed !== undefined || clock.now < this.restsUntil;
    clock.onFrame(() => this.look());
  }

  private look(): void {
    const { owed = 0 } = SocketService.instance;
    if (owed > LINK_TIMEOUT) SocketService.instance.giveUp();
    if (owed > SIGN_DELAY) this.restsUntil = clock.now + REST_AFTER;
    // The sign stays as long as taps rest, so that several short waits in a row show it once.
    const stage = Stage.instance;
    if (stage.rests()) this.rested = clock.now;
    else if (clock.now > this.rested + REDRAW_TIME) stage.catchUp();
    if (clock.now >= this.restsUntil) this.sign?.removeFromParent();
    else if (!this.sign || stage.children.at(-1) !== this.sign) {
      this.sign ??= draw(stage, new WaitingSign());
      stage.addChild(this.sign).pin({ centerX: 0, top: SIGN_TOP });
    }
  }
}
