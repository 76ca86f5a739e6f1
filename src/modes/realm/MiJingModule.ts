/*
 * Sets up the realm's window with its one panel and switches the header. While topUpdate or
 * topUpdate1 is true, a panel for choosing heroes takes the screen, so a change to true hides the
 * header and a change to false brings it back.
 */
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { Module } from '../../widgets/Module';
import { MiJingData } from './MiJingData';
import { MiJingPanel } from './MiJingPanel';

/** The window of the secret realm. */
export class MiJingModule extends Module {
  override title = 'wz_json.60' /* 秘境 */;
  override PanelList = [new MiJingPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const realm = MiJingData.instance;
    // The panels for choosing heroes have their own header.
    this.watch(realm, ['topUpdate'], () => this.showHeader(!realm.topUpdate));
    this.watch(realm, ['topUpdate1'], () => this.showHeader(!realm.topUpdate1));
  }

  override create(): void {
    super.create();
    // The header may still be hidden from an earlier visit.
    this.showHeader(true);
    tellFeatures('guideStep', Guides.realm, 1);
  }

  private showHeader(isShown: boolean): void {
    this.topUi.visible = isShown;
  }
}
