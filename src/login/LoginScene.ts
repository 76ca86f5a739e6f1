import { Scene } from '../core/ui/Scene';
import { LoginPanel } from './LoginPanel';

/** The first thing that a player sees; every visit builds it anew. */
export class LoginScene extends Scene {
  private panel = new LoginPanel();

  override create(): void {
    this.addChild(this.panel);
    this.panel.show();
  }

  override reset(): void {
    super.reset();
    this.panel.destroy();
  }
}
