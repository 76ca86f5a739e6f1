import { cellWith } from '../../core/ui/ListRenderer';
import { paper } from '../../core/ui/style';
import type { UIComponent } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import type { List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { bundle, skin } from '../../engine/skin';
import type { UnitVo } from '../../player/hero/UnitVo';
import { showFigure } from '../../widgets/heroes/figure';

/** Size of a card. Two cards are side by side. */
export const CARD = { width: 296, height: 308 };
export const cardList = { x: 20, top: 104, width: 600, layout: tile({ cnum: 2, hgap: 8, vgap: 4 }) };
/** Most height of the boss. */
const BOSS_HEIGHT = 106;
/**
 * Colours over bosses that can't be fought: DARK if the player has beaten them today, SHADOW if they aren't open yet.
 */
const [DARK, SHADOW] = [0x5a5070, 0x2c2440];
const SCENE_COUNT = 4;
const still = { touchEnabled: false };
const middle = { align: 'center', verticalAlign: 'middle', fit: true } as const;

/** A boss in its scene, with its name above. Below it is paper for what each kind of card shows. */
export const bossCard = bundle(
  paper({ x: 3, width: 290, height: 306 }),
  image('scene', { x: 15, y: 14, width: 266, height: 152, ...still }),
  group('stand', { width: 296, height: 170, touchEnabled: false, touchChildren: false }),
  group('swords', { width: 296, height: 170, touchEnabled: false, touchChildren: false }),
  image('stamp', { source: '207_json.beaten', x: 84, y: 70, ...still }),
  image({ source: '207_json.name', x: 38, y: 4, ...still }),
  label('nameLb', { look: 'heading', size: 24, x: 60, y: 6, width: 176, height: 36, ...middle, ...still }),
);

const BossCardSkin = skin('BossCardSkin', CARD, bossCard);

/**
 * State of a boss. due: the player can fight it. outgrown: it has nothing for a player of this level. beaten: it can't
 * be fought now. closed: it isn't open yet.
 */
type BossState = 'due' | 'outgrown' | 'beaten' | 'closed';

/** Base of the cards of bosses. Their skins begin with `bossCard`. */
export abstract class BossCard<T = any> extends cellWith(BossCardSkin)<T> {
  private unit?: Pick<UnitVo, 'pic' | 'pic_size'>;

  protected showBoss(unit: Pick<UnitVo, 'name' | 'pic' | 'pic_size'>, id: number, state: BossState): void {
    const isThere = state === 'due' || state === 'outgrown';
    this.nameLb.text = unit.name;
    this.scene.source = `207_json.scene${isThere ? id % SCENE_COUNT : 'Off'}`;
    this.unit = unit;
    if (this.stand.children.length) this.bring();
    this.stand.tint = isThere ? 0xffffff : state === 'closed' ? SHADOW : DARK;
    this.stamp.visible = state === 'beaten';
    const clip = state === 'due' ? 'gongjitexiao' : '';
    UIUtil.showMc(this.swords, clip, { name: 'fight', x: 246, y: 132 })?.scale.set(0.56);
  }

  /** Shows the boss's figure. This is called when the card first comes into view. */
  bring(): void {
    showFigure(this.stand, this.unit, { x: 148, y: 164, room: BOSS_HEIGHT });
  }
}

/** Shows the figures of all cards in view, now and whenever the list moves. */
export function bringFigures(panel: UIComponent, bar: Scroller, cards: List): void {
  const bring = () => {
    for (const card of cards.cellsOf(BossCard)) if (card.renderable) card.bring();
  };
  const soon = () => panel.after(0, bring, bring);
  bar.on('scroll', soon);
  cards.on('arranged', soon);
}
