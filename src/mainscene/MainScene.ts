/*
 * Puts a single panel on the scene and shows it before setting the loading state; a reset reaches
 * that same panel.
 */
import { LoadingComponent } from '../core/ui/LoadingComponent';
import { Scene } from '../core/ui/Scene';
import { MainScenePanel } from './MainScenePanel';

export class MainScene extends Scene {
  private panel = new MainScenePanel();

  override create(): void {
    this.addChild(this.panel);
    this.panel.show();
    LoadingComponent.instance.state = 1;
  }

  override reset(): void {
    super.reset();
    this.panel.reset();
  }
}
