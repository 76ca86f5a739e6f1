import { Component } from '../../engine/component';

/** What lies under all windows: login, main, battle, home, country. */
export abstract class Scene extends Component {
  /** It is being shown: build or refresh it. */
  create(): void {}
  /** It is being hidden. */
  reset(): void {
    this.removeFromParent();
  }
}
