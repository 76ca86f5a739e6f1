/*
 * Shows one land of the siege: its towns as cells on a map, the owner of the main town above and
 * the attempts left below. SeigeData.area says which land is meant, and 0 means none. Changes in
 * SeigeData or VipData lead to draw, which fills the bars and hands each cell its town; the cell
 * then places and paints itself in refresh. Taps go the other way: a town opens its detail panel,
 * and the back button sets area to 0.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { BOTTOM_BAR, HEADER, lacquer, plusButton, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { isMain } from './rules';
import { holderOf, pictureOf, townGrade } from './SeigeCells';
import { SeigeCityDetail } from './SeigeCityDetail';
import { SeigeData, type Town } from './SeigeData';
import { SeigeAreaDefinition } from './tables';

/**
 * Sets both the number of cells in the skin and the length of the loop in draw, so the two stay in
 * step.
 */
const TOWNS = 10;
/** The picture with the title of a main town's owner. Each capital has its own. */
const titleOf = (main: Town): string => `215_json.title${SeigeData.instance.capitalOf(main)}`;
const quiet = { touchEnabled: false };

const SeigeAreaRenderSkin = skin(
  'SeigeAreaRenderSkin',
  { width: 190, height: 176, touchChildren: false },
  group('light', { x: 95, y: 88 }),
  image('bg', { x: 20, y: 0, width: 150, height: 118 }),
  group('flag', { x: 148, y: 50 }),
  image('lord', { x: 118, y: 44 }),
  lacquer('plate', { x: 22, y: 108, width: 146, height: 58 }),
  label('nameLb', { look: 'count', size: 18, x: 28, y: 113, width: 134, align: 'center', fit: true }),
  label('owner', { look: 'count', size: 18, x: 28, y: 138, width: 134, align: 'center', fit: true }),
  label('proLb', { look: 'count', size: 18, x: 35, y: 50, width: 120, align: 'center' }),
);

/** A town on the picture of its land. */
class SeigeAreaRender extends skinned(ListRenderer<Town>, SeigeAreaRenderSkin) {
  /**
   * A cell gets other towns over time, so each part is set in both cases, with '' or undefined
   * where nothing is to be seen. A part that was skipped would keep the look of the town before.
   */
  protected refresh(): void {
    const town = this.data;
    const isOwn = town.pid === Number(RoleData.instance.pid);
    // The position is text such as "300,400"; this cell would stand at 226;326, as its corner lies
    // 74 up and to the left of that spot.
    const [x, y] = town.position.split(',').map(Number);
    this.position.set(x - 74, y - 74);
    this.bg.source = pictureOf(town);
    UIUtil.showMc(this.light, isOwn ? 'chengci' : '', { name: 'light' });
    UIUtil.showMc(this.flag, isOwn ? 'qizi1' : '', { name: 'flag' });
    this.lord.source = isMain(town) ? titleOf(town) : undefined;
    const hasGold = getRewards(town.reward).some(({ pic }) => pic === 'gold');
    UIUtil.showMc(this, hasGold ? 'bboxmc3' : '', { name: 'chest', x: 30, y: 84, scale: 0.45 });
    this.nameLb.text = `${town.city_name} Lv.${town.city_level}`;
    tint(this.nameLb, townGrade(town));
    this.owner.text = isOwn ? getLanguage(1002631 /* 我的城 */) : holderOf(town);
    this.owner.color = isOwn ? 0xffcc00 : 0xffffff;
    // A town without an owner shows no shield, even if its time has not run out.
    const isSafe = town.pid > 0 && timeLeft(town.safeUntil) > 0;
    UIUtil.showMcFlash(this, isSafe ? 'baohuzhao' : '', { name: 'shield', x: 95, y: 62, scale: 0.8, index: 4 });
    // When the time is up, refresh runs again, finds nothing left and takes the other branch,
    // which removes the shield's text.
    if (isSafe) countDown(this.proLb, town.safeUntil, { done: () => this.refresh() });
    else {
      // The countdown has to stop before the text is cleared, or one begun for an earlier town
      // could write into the label again.
      stopCountdown(this.proLb);
      this.proLb.text = '';
    }
  }
}

const SeigeArenaSkin = skin(
  'SeigeArenaSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { centerY: 0 }),
  group(
    'land',
    { ...SCREEN, centerY: -20, touchThrough: true },
    each('town', TOWNS, () => part(SeigeAreaRender)({})),
    group('guide', { ...quiet, touchChildren: false }),
  ),
  lacquer(
    { y: HEADER + 12, height: 86 },
    label('title', { look: 'heading', size: 30, x: 22, y: 10, width: 200 }),
    label('bonus', { look: 'note', x: 22, y: 50, width: 200, fit: true }),
    image('pic', { y: 44, width: 36, height: 36 }),
    image('lord', { x: 290, y: 10 }),
    label('nameLb', { look: 'body', size: 24, x: 356, y: 14, width: 240, fit: true }),
    label('delLb', { look: 'warning', size: 20, x: 356, y: 50, width: 240, align: 'right', fit: true }),
  ),
  lacquer(
    { bottom: BOTTOM_BAR + 10, height: 86 },
    label('count', { look: 'body', x: 22, y: 30, width: 190, fit: true }),
    plusButton('addBtn', { x: 216, y: 22 }),
    button('backBtn', { x: 446, y: 12, width: 156, height: 62, kind: 'second', textId: 1002676 /* 返回 */ }),
  ),
);

/** A land of the siege with its ten towns. */
export class SeigeArena extends skinned(UIPanel, SeigeArenaSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const siege = SeigeData.instance;
    // From here on draw runs by itself when one of these values changes, so the handlers below
    // change data and never paint.
    this.display(siege, ['update', 'countUpdate'], this.draw);
    this.display(VipData.instance, ['update'], this.draw);
    UIUtil.showMc(this.guide, 'tuijian1');
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.siege)));
    this.backBtn.on(TAP, () => {
      siege.area = 0;
    });
    // One listener serves all towns: closest climbs from the touched object to its cell. A tap on
    // bare land finds no cell and does nothing.
    this.land.on(TAP, ({ target }: Touch) => {
      const town = closest(target, SeigeAreaRender)?.data;
      if (town) SeigeCityDetail.instance.show(town.cityId);
    });
  }

  override show(): void {
    super.show();
    // Asks for the attempts each time the panel opens, since the count may have changed while it
    // was closed.
    VipData.instance.reqNum([Attempts.siege]);
  }

  private draw(): void {
    const siege = SeigeData.instance;
    // The back button sets area to 0, and that change can lead here too. There is no row to look
    // up then, so the old picture stays as it is.
    if (!siege.area) return;
    const { id, area_name, map } = SeigeAreaDefinition.instance.getVo(siege.area);
    // Sorting by cityId ties each town to a fixed cell: the lowest id goes to town0, the next to
    // town1.
    const towns = siege.getArenaCitys(id).sort((a, b) => a.cityId - b.cityId);
    const main = siege.getArenaOwner(id);
    // The second reward of the main town is the land's special product. Without a main town or a
    // second reward, the bonus text and its picture stay empty.
    const [, special] = getRewards(main?.reward ?? '');
    this.bg.source = `215bg${map}_jpg`;
    this.title.text = area_name;
    this.bonus.text = special ? getLanguage(1002673 /* 产{0} */, special.name) : '';
    this.pic.source = special && iconOf(special);
    // Must come after the text is set, because the picture stands 8 pixels behind the measured end
    // of it.
    this.pic.x = this.bonus.x + this.bonus.textWidth + 8;
    this.lord.source = main && titleOf(main);
    this.nameLb.text = main?.name;
    this.delLb.text = `${getLanguage(1005028 /* 实力削弱 */)}：${siege.getCityEffect(RoleData.instance.pid)}%`;
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.siege);
    this.count.text = getLanguage(
      1002608 /* 攻城次数：{0} */,
      `${VipData.instance.getLastTime(Attempts.siege)}/${base_num}`,
    );
    for (let k = 0; k < TOWNS; k++) this[`town${k}`].data = towns[k];
    // The index in the sorted list is also the number of the cell. If the guided town is not in
    // this land, the result is -1 and the pointer is hidden.
    const guided = towns.findIndex(({ cityId }) => cityId === siege.getGuideCity(id));
    this.guide.visible = guided >= 0;
    if (guided < 0) return;
    // Read after the cells have their towns, since refresh is what places them. Adding 95, half
    // the cell's width of 190, centres the pointer.
    const { x, y } = this[`town${guided}`];
    this.guide.position.set(x + 95, y + 6);
  }
}
