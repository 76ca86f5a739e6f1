/*
 * Wraps the city panel as a scene: `create` adds and shows it, and `reset` ends the visit.
 */
import { Scene } from '../../core/ui/Scene';
import { HomePanel } from './HomePanel';

/** The player's city. */
export class HomeScene extends Scene {
  private panel = new HomePanel();

  override create(): void {
    this.addChild(this.panel);
    this.panel.show();
  }

  override reset(): void {
    super.reset();
    this.panel.reset();
  }
}
