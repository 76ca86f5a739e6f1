import { UI_ID_CHINAHUODONG } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { LinkButton } from '../../core/ui/SignButton';
import { HEADER } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { visit } from '../../widgets/visit';
import { PointsSale } from '../timed/sales';

/** Sells goods for the slips of the hill, and leads back there. */
export class ChinaHdShopPanel extends PointsSale {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const text = getLanguage(1005825 /* 返回登高 */);
    const link = assign(new LinkButton(), { text, x: 484, y: HEADER + 138, width: 100 });
    link.on(TAP, () => visit(`1,${UI_ID_CHINAHUODONG},0`));
    this.addChild(link);
  }
}
