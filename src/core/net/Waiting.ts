import { clock } from '../../engine/clock';
import { draw } from '../../engine/component';
import { Stage } from '../../engine/stage';
import { MovieClip } from '../anim/MovieClip';
import { SocketService } from './SocketService';

/** From then on a sign tells that the server hasn't answered yet. */
const PATIENCE = 400;
/** An answer that hasn't come by then never will: the link is dead, though nobody has said so. */
const LOST = 15_000;
/** After such a wait the player needs so long to see what has come: a tap before that was meant for what stood there. */
const LOOK = 300;

/** The player's hand rests while the server owes the answer to a deed: what is on the screen is about to change. */
export class Waiting {
  private sign?: MovieClip;
  private restsUntil = 0;

  constructor() {
    Stage.instance.rests = () => SocketService.instance.owed !== undefined || clock.now < this.restsUntil;
    clock.onFrame(() => this.look());
  }

  private look(): void {
    const { owed = 0 } = SocketService.instance;
    if (owed > LOST) SocketService.instance.giveUp();
    const isLong = owed > PATIENCE;
    if (isLong) this.restsUntil = clock.now + LOOK;
    const stage = Stage.instance;
    if (!isLong) this.sign?.removeFromParent();
    else if (!this.sign || stage.children.at(-1) !== this.sign) {
      this.sign ??= draw(stage, new MovieClip('loadMc'));
      stage.addChild(this.sign).position.set(stage.width / 2, stage.height / 2);
    }
  }
}
