/*
 * Hosts the CountryPanel as a scene: creation shows the panel and reports guide step 1, and reset
 * runs the base reset before the panel's own.
 */
import { Guides } from '../config/guides';
import { tellFeatures } from '../core/feature';
import { Scene } from '../core/ui/Scene';
import { CountryPanel } from './CountryPanel';

/** The map of the country. */
export class CountryScene extends Scene {
  private panel = new CountryPanel();

  override create(): void {
    this.addChild(this.panel);
    this.panel.show();
    tellFeatures('guideStep', Guides.country, 1);
  }
  override reset(): void {
    super.reset();
    this.panel.reset();
  }
}
