import { Component } from '../../engine/component';

/** What lies under all windows: login, main, battle, home, country. */
export abstract class Scene extends Component {
  constructor() {
    super();
    this.touchThrough = true;
    this.pin({ percentWidth: 100, percentHeight: 100 });
    this.y = globalThis.isOrnPfWidth ? -50 : 0;
  }

  /** Called when the scene is shown: builds or refreshes it. */
  create(): void {}
  /** Called when no window covers the scene any more: what a view waits for doesn't come while it is covered. */
  uncover(): void {}
  /** Whether the scene has to begin anew when it is asked for while it is shown, as something else is to be seen there. */
  get isAnother(): boolean {
    return false;
  }
  /** Called when the scene is hidden. */
  reset(): void {
    this.removeFromParent();
  }
}
