import { cellWith } from '../../core/ui/ListRenderer';
import { well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label } from '../../engine/kit';
import { bundle, skin } from '../../engine/skin';
import { showPlayer } from '../../widgets/heroes/figure';
import { SingleRoleData } from '../profiles/SingleRoleData';
import type { ArenaRankVo } from './ArenaData';

const FEET = { x: 114, y: 190 };
const MOST_HEIGHT = 138;
const SWORDS_PLACE = { x: 188, y: 210, width: 56, height: 56 };

/**
 * An opponent's figure, with a plate for name and power below it, and crossed swords that invite the player to fight.
 */
export const rival = () =>
  bundle(
    group('figure', { width: 240, height: 270, touchEnabled: false, touchChildren: false }),
    well({ x: 22, y: 208, width: 194, height: 60 }),
    label('nameLb', { look: 'count', x: 62, y: 211, width: 124, fit: true }),
    label('zdl', { look: 'gain', size: 20, x: 62, y: 237, width: 124, fit: true }),
    group(
      'swords',
      SWORDS_PLACE,
      image({ source: '211_json.disc', width: SWORDS_PLACE.width, height: SWORDS_PLACE.height }),
    ),
  );

/** Base of the cards of opponents. A tap anywhere on the card counts. */
export abstract class RivalRender<T extends ArenaRankVo> extends cellWith(skin('RivalRenderSkin', {}, rival()))<T> {
  constructor() {
    super();
    this.touchChildren = false;
  }

  /** Shows the opponent's figure. The portrait may arrive a moment later than the rest. */
  showFigure(): void {
    const { data } = this;
    if (data)
      showPlayer(this.figure, SingleRoleData.instance.getsingle(data.pid), { ...FEET, room: MOST_HEIGHT, scale: 1.2 });
  }

  protected showRival(canFight: boolean): void {
    this.showFigure();
    this.nameLb.text = this.data.name;
    this.swords.visible = canFight;
    const middle = { x: SWORDS_PLACE.width / 2, y: SWORDS_PLACE.height / 2 + 4 };
    UIUtil.showMc(this.swords, canFight ? 'gongjitexiao' : '', { name: 'gongjitexiao', ...middle, scale: 0.46 });
  }
}
