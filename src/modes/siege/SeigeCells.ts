/*
 * Draws a town as a list row and supplies the small helpers that put a town's picture, grade,
 * place and owner into words and colours. `SeigeOwnerRender` fills the whole row and leaves the
 * words behind the name to `after`. `SeigeManagerRender` replaces that part and then adjusts the
 * button and the note for the player's own towns.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, scrollList } from '../../core/ui/style';
import { button, image, label, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { BossRWRender, paperColor, small } from '../../widgets/goods/itemCells';
import { ALL_TOGETHER, OPEN } from './rules';
import { SeigeData, type Town } from './SeigeData';
import { SeigeAreaDefinition } from './tables';

export const pictureOf = (town: Town): string => `215_json.215_city${town.getCitySize()}`;
/**
 * A lower `city_type` gives a higher grade, with 3 as the floor: type 1 gives 6, type 4 gives 3,
 * and type 6 also gives 3.
 */
export const townGrade = ({ city_type }: Town): number => Math.max(3, 7 - city_type);
/** Writes a town with its land, in the words of a text. */
export const townPlace = (textId: number, { area_id, city_name }: Town): string =>
  getLanguage(textId, SeigeAreaDefinition.instance.getVo(area_id).area_name, city_name);
/** Name of the town's owner, or a word for its guards if nobody owns it. */
export const holderOf = ({ pid, name = '' }: Town): string => (pid ? name : getLanguage(1002607 /* 守军 */));

/**
 * The remainder picks pictures 0 to 3, so land 7 uses `land3` and land 8 starts again with
 * `land0`.
 */
const LAND_PICTURES = 4;

const SeigeOwnerRenderSkin = skin(
  'SeigeOwnerRenderSkin',
  { width: 584, height: 120 },
  card({}),
  image('land', { x: 9, y: 8 }),
  image('pic', { x: 17, y: 20, width: 96, height: 78 }),
  richLabel('nameLb', { look: 'onPaper', x: 132, y: 12, width: 436, fit: true }),
  scrollList('bar', 'reward', {
    x: 132,
    y: 46,
    width: 240,
    height: 64,
    layout: row({ hgap: 8 }),
    itemRenderer: small(BossRWRender, 0.66),
  }),
  label('note', { look: 'gainOnPaper', size: 20, x: 376, y: 66, width: 196, align: 'right', fit: true }),
  button('btn', { x: 428, y: 46, width: 140, height: 62, kind: 'second', textId: 1002629 /* 前往 */ }),
);

/** A town, with its owner and its income. */
export class SeigeOwnerRender extends skinned(ListRenderer<Town>, SeigeOwnerRenderSkin) {
  protected refresh(): void {
    const town = this.data;
    this.land.source = `215_json.land${town.area_id % LAND_PICTURES}`;
    this.pic.source = pictureOf(town);
    this.nameLb.runs = [
      { text: townPlace(1002628 /* {0}·{1} */, town), color: paperColor(townGrade(town)) },
      { text: `   ${this.after(town)}`, size: 20, color: '#6b4a30' },
    ];
    this.reward.dataProvider = getRewards(town.reward);
  }

  /** What stands behind the town's name. */
  protected after(town: Town): string {
    // Subclasses override this to change the words without building the row again.
    return holderOf(town);
  }
}

/** A town of the player. */
export class SeigeManagerRender extends SeigeOwnerRender {
  protected override refresh(): void {
    super.refresh();
    const isOpen = this.data.city_type === OPEN;
    // This count includes the open town, since `getTowns` filters by owner alone.
    const count = SeigeData.instance.getTowns(RoleData.instance.pid).length;
    // Each town fewer adds 100 percent: with a count of `ALL_TOGETHER - 3` the text says 200, and
    // from `ALL_TOGETHER - 1` towns on it says 0.
    const more = getLanguage(1002657 /* +{0}% */, 100 * Math.max(0, ALL_TOGETHER - 1 - count));
    this.btn.text = getLanguage(1002654 /* 管理 */);
    // The button and the note share the same corner of the row, so just one of them is shown at a
    // time.
    this.btn.visible = !isOpen;
    this.note.text = isOpen ? getLanguage(1002656 /* 人人可得 {0} */, more) : '';
  }

  protected override after({ city_type, cityId }: Town): string {
    // The number of guards comes from the player's own heroes, so the row needs no details of the
    // town from the server.
    return city_type === OPEN ? '' : getLanguage(1002655 /* 驻守{0}人 */, RoleData.instance.getCityHero(cityId));
  }
}
