import { clock } from '../../engine/clock';
import { draw } from '../../engine/component';
import { skin, skinned, View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stageName } from '../ui/style';
import { SocketService } from './SocketService';

/** Milliseconds without an answer until a sign says that the game waits for the server. */
const SIGN_DELAY = 400;
/** Milliseconds without an answer until the connection counts as lost, even if no error was reported. */
const LINK_TIMEOUT = 15_000;
/**
 * Milliseconds for which taps are still ignored after a long wait. The player may have tapped before seeing what has
 * changed.
 */
const REST_AFTER = 300;
/**
 * Distance of the sign from the top. It lies below the header and the clock of a fight, but above the heads of
 * speakers.
 */
const SIGN_TOP = 204;

const WaitingSignSkin = skin(
  'WaitingSignSkin',
  { width: 640, height: 44 },
  stageName('note', { centerX: 0, text: '正在等待服务器' }),
);
class WaitingSign extends skinned(View, WaitingSignSkin) {}

/**
 * Ignores taps while a request that changes something has no answer, because the screen is about to change. After a
 * while a sign tells the player.
 */
export class Waiting {
  private sign?: WaitingSign;
  private restsUntil = 0;

  constructor() {
    Stage.instance.rests = () => SocketService.instance.pendingTime !== undefined || clock.now < this.restsUntil;
    clock.onFrame(() => this.look());
  }

  private look(): void {
    const { pendingTime = 0 } = SocketService.instance;
    if (pendingTime > LINK_TIMEOUT) SocketService.instance.giveUp();
    if (pendingTime > SIGN_DELAY) this.restsUntil = clock.now + REST_AFTER;
    // The sign stays while taps are ignored, so that it doesn't flicker in several short waits.
    const stage = Stage.instance;
    if (clock.now >= this.restsUntil) this.sign?.removeFromParent();
    else if (!this.sign || stage.children.at(-1) !== this.sign) {
      this.sign ??= draw(stage, new WaitingSign());
      stage.addChild(this.sign).pin({ centerX: 0, top: SIGN_TOP });
    }
  }
}
