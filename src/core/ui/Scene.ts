import { Component } from '../../engine/component';

/** What lies under all windows: login, main, battle, home, country. */
export abstract class Scene extends Component {
  constructor() {
    super();
    this.touchThrough = true;
    this.pin({ percentWidth: 100, percentHeight: 100 });
    this.y = globalThis.isOrnPfWidth ? -50 : 0;
  }

  /** It is being shown: build or refresh it. */
  create(): void {}
  /** It is being hidden. */
  reset(): void {
    this.removeFromParent();
  }
}
