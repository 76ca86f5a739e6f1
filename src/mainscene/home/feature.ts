import { SCENE_ID_HOME } from '../../core/constants';
import { feature } from '../../core/feature';
import { Scene } from '../../core/ui/Scene';
import { HomePanel } from './HomePanel';

class HomeScene extends Scene {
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

/** The player's city. */
export const home = feature({
  scenes: { [SCENE_ID_HOME]: { view: () => new HomeScene(), topBar: false, bottomBar: true } },
});
