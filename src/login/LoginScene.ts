import { prepareLastSight } from '../core/lastSight';
import { Scene } from '../core/ui/Scene';
import { LoginPanel } from './LoginPanel';

/** Milliseconds after which a player is reading the login, or talks to somebody. */
const LOOK = 500;

/** The first thing that a player sees; every visit builds it anew. */
export class LoginScene extends Scene {
  private panel = new LoginPanel();

  override create(): void {
    this.addChild(this.panel);
    this.panel.show();
    // Who goes on at once needs the phone for that.
    this.panel.after(LOOK, prepareLastSight);
  }

  override reset(): void {
    super.reset();
    this.panel.destroy();
  }
}
