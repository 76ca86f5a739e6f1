import { clock } from '../../engine/clock';
import { draw } from '../../engine/component';
import { skin, skinned, View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stageName } from '../ui/style';
import { SocketService } from './SocketService';

/** After so long a sign tells that the server hasn't answered yet. */
const PATIENCE = 400;
/** The link counts as dead if an answer takes longer than this, even if no error has come. */
const LOST = 15_000;
/**
 * After a long wait the player needs so long to see what has come: a tap before that was meant for what stood there.
 */
const LOOK = 300;
/** Distance of the sign below the middle of the screen, so that it covers no figure. */
const LOW = 170;
/** By then the screen shows what the answer has changed. */
const SETTLED = 50;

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
    if (owed > LOST) SocketService.instance.giveUp();
    if (owed > PATIENCE) this.restsUntil = clock.now + LOOK;
    // The sign stays as long as taps rest, so that several short waits in a row show it once.
    const stage = Stage.instance;
    if (stage.rests()) this.rested = clock.now;
    else if (clock.now > this.rested + SETTLED) stage.catchUp();
    if (clock.now >= this.restsUntil) this.sign?.removeFromParent();
    else if (!this.sign || stage.children.at(-1) !== this.sign) {
      this.sign ??= draw(stage, new WaitingSign());
      stage.addChild(this.sign).pin({ centerX: 0, centerY: LOW });
    }
  }
}
