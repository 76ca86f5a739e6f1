import { Component } from '../../engine/component';

/** The view below all windows, such as the login, the main screen, a fight, the city or the country. */
export abstract class Scene extends Component {
  constructor() {
    super();
    this.touchThrough = true;
    this.pin({ percentWidth: 100, percentHeight: 100 });
    this.y = globalThis.isOrnPfWidth ? -50 : 0;
  }

  /** Called each time that the scene is shown. It builds or updates the scene. */
  create(): void {}
  /** Whether the scene must begin again if it is asked for while it is open, because it should show something else. */
  get isAnother(): boolean {
    return false;
  }
  /** Called when the scene is hidden. */
  reset(): void {
    this.removeFromParent();
  }
}
