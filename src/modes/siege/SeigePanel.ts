/*
 * Draws the world map of the siege with the king and the capitals above it, and turns taps into
 * requests or popups. SeigePanel.draw gives each land cell its table entry, and the cell works out
 * from the player's progress and the main town's owner how it looks and whether it takes taps.
 * Tapping a land merely sets SeigeData.area; SeigeModule watches that and exchanges the panel. The
 * towns are requested in show if none are known, so the drawing code has to cope with missing
 * ones.
 */
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { UI_ID_SEIGE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { bubble, HEADER, lacquer, redDot, SCREEN, TABS, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { powerText } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, scroller } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { WORLD_WIDTH } from '../../mainscene/campaign/worldPaths';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { iconOf } from '../../widgets/goods/itemCells';
import { RecordPanel } from '../../widgets/log/RecordPanel';
import { landPoints } from './lands';
import { SeigeAuthPanel } from './SeigeAuthPanel';
import { SeigeData } from './SeigeData';
import { SeigeGetRewardEvent, SeigeInfoEvent } from './SeigeEvents';
import { SeigeAreaDefinition, type SeigeAreaVo } from './tables';

/**
 * The skin makes one cell per point, and draw asks the table for lands 1 to this number. A new
 * point therefore needs an entry there too.
 */
const LANDS = landPoints.length;

/** Outline colours of the flags: one for each capital's owner, and the last one for all others. */
const outlines = ['#1d50a2', '#940f1f', '#03581d', '#8d25af'];

/**
 * The plate and the shut field lie on the same spot, and refresh shows one of them. The mist comes
 * after the flag, so it is drawn over it. With touchChildren off, a tap hits the land as a whole
 * and not one of its pictures.
 */
const SeigeLandSkin = skin(
  'SeigeLandSkin',
  { width: 146, height: 150, touchChildren: false },
  image('flag', { x: 96, y: 6 }),
  label('initial', { look: 'count', size: 18, x: 102, y: 10, width: 24, align: 'center' }),
  image('mist', { source: '215_json.mist', x: -4, y: 14 }),
  lacquer('plate', { x: 10, y: 78, width: 126, height: 56 }),
  well('shut', { x: 10, y: 78, width: 126, height: 56 }),
  label('nameLb', { look: 'count', size: 20, x: 24, y: 82, width: 98, align: 'center', fit: true }),
  label('bonus', { look: 'count', size: 16, x: 12, y: 107, width: 122, align: 'center', fit: true }),
  image('pic', { x: 100, y: 102, width: 28, height: 28 }),
);

/** A land on the map. It shows the owner of the main town, or when the player may go there. */
class SeigeLand extends skinned(ListRenderer<SeigeAreaVo>, SeigeLandSkin) {
  protected refresh(): void {
    const { id, level, area_name } = this.data;
    // Reaching the level exactly is enough. The same comparison guards the way to a town in
    // SeigeOwnerPanel.go.
    const isOpen = level <= RoleData.instance.dungeonId;
    const owner = SeigeData.instance.getArenaOwner(id);
    // Takes the second entry of the main town's reward, which is the special product of the land.
    // With no town or just one entry it is undefined, and the product's text and picture stay
    // away.
    const [, special] = getRewards(owner?.reward ?? '');
    // Undefined means no flag, because the land is shut or has no owner. Values 0 to 2 stand for
    // the owners of the capitals, and 3 for any other owner, for whom getGuo finds nothing.
    const country = isOpen && owner?.pid ? (SeigeData.instance.getGuo(owner.pid) ?? 3) : undefined;
    // A shut land takes no taps. The map's tap handler relies on this, as it doesn't compare
    // levels itself.
    this.touchEnabled = this.plate.visible = isOpen;
    this.shut.visible = this.mist.visible = !isOpen;
    this.nameLb.text = area_name;
    // Country 0 gives the picture 215_json.215_13, and the flag for other owners, 3, gives
    // 215_json.215_16.
    this.flag.source = country === undefined ? undefined : `215_json.215_1${country + 3}`;
    this.initial.text = country === undefined ? '' : owner!.name![0];
    this.initial.strokeColor = outlines[country ?? 3];
    // “产{0}” “征程{0}关”
    this.bonus.text = isOpen ? (special ? getLanguage(1002673, special.name) : '') : getLanguage(1002635, level);
    this.bonus.color = isOpen ? 0x72df37 : 0xffcc00;
    // The narrow width ends at x 92 and so keeps clear of the product's picture, which starts at
    // 100.
    this.bonus.width = isOpen && special ? 80 : 110;
    this.plate.height = special ? 56 : 32;
    this.pic.source = isOpen && special ? iconOf(special) : undefined;
  }
}

/**
 * The names carry the number so that draw can reach the labels by index. The underscore in the
 * land's label is needed: land0 to land2 are already the names of cells on the map in the same
 * skin.
 */
const capital = (k: number) =>
  group(
    `capital${k}`,
    { x: 12 + 198 * k, y: 46, width: 190, height: 54 },
    image({ source: '215_json.crown', x: 0, y: 6, width: 34, height: 30 }),
    label(`land${k}_`, { look: 'body', size: 20, x: 38, y: 0, width: 76, fit: true }),
    label(`zdl${k}`, { look: 'gain', size: 18, x: 112, y: 2, width: 76, align: 'right', fit: true }),
    label(`idxLb${k}`, { look: 'count', size: 20, x: 38, y: 26, width: 150, fit: true }),
  );

/**
 * The bubble is the last child of the map, so it lies above the lands, and it takes no touches
 * that are meant for them.
 */
const SeigePanelSkin = skin(
  'SeigePanelSkin',
  { ...SCREEN, touchThrough: true },
  scroller(
    'bar',
    { left: 0, right: 0, top: 0, bottom: 0, vertical: false },
    group(
      'map',
      { width: WORLD_WIDTH, height: 1136 },
      image({ source: '215bg_jpg', y: -100 }),
      each('land', LANDS, (k) => part(SeigeLand)({ x: landPoints[k][0], y: landPoints[k][1] })),
      bubble(
        'free',
        { width: 84, height: 46, touchEnabled: false },
        label({ look: 'onPaper', size: 20, x: 4, y: 8, width: 76, align: 'center', textId: 1002674 /* 可占 */ }),
      ),
    ),
  ),
  lacquer(
    { y: HEADER + 12, height: 108 },
    label('king', { look: 'heading', size: 24, left: 150, right: 150, y: 10, align: 'center', fit: true }),
    label('zdl', { look: 'gain', size: 20, right: 20, y: 13, width: 120, align: 'right', fit: true }),
    capital(0),
    capital(1),
    capital(2),
  ),
  lacquer(
    { bottom: TABS + 6, height: 86 },
    button('authBtn', { x: 14, y: 12, width: 108, height: 62, kind: 'second', textId: 1002648 /* 王权 */ }),
    button('ruleBtn', { x: 130, y: 12, width: 108, height: 62, kind: 'second', textId: 1002202 /* 规则 */ }),
    button('recordBtn', { x: 246, y: 12, width: 108, height: 62, kind: 'second', textId: 1002203 /* 战报 */ }),
    // “收取贡品”
    button('rewardBtn', { x: 392, y: 9, width: 210, height: 68, kind: 'claim', textId: 1002606 }, redDot()),
  ),
);

/** The map of the siege, with fourteen lands and three capitals. */
export class SeigePanel extends skinned(UIPanel, SeigePanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bounce = this.bar.bars = false;
    const siege = SeigeData.instance;
    this.display(siege, ['update', 'countUpdate'], this.draw);
    this.map.on(TAP, ({ target }: Touch) => {
      const land = closest(target, SeigeLand);
      if (land) siege.area = land.data.id;
    });
    this.authBtn.on(TAP, () => SeigeAuthPanel.instance.show());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005022 /* 一 攻下城池，每… */, 9));
    this.recordBtn.on(TAP, () => RecordPanel.instance.show(Functions.siege, 1002627 /* 攻城记录 */));
    // Without waiting tribute, no request is sent and the player gets a message instead.
    this.rewardBtn.on(TAP, () => {
      if (siege.rewards) MvcEventDispatcher.dispatch(UI_ID_SEIGE, new SeigeGetRewardEvent());
      else ErrorCode.addCode(Codes.noTribute);
    });
  }

  /**
   * The map has a fixed height of 1136 and is centred: a panel 960 high puts it at -88, cutting
   * off the same amount above and below.
   */
  override onResizePanel(): void {
    super.onResizePanel();
    this.map.y = (this.height - 1136) / 2;
  }

  override show(): void {
    if (!SeigeData.instance.citys.length) MvcEventDispatcher.dispatch(UI_ID_SEIGE, new SeigeInfoEvent());
    super.show();
    // Brings the bubble to the middle of a view 640 wide, without passing the map's ends: x 500
    // scrolls to 180, x 200 to 0. It uses the place that draw gives the bubble, so it comes after
    // super.show.
    this.bar.scrollH = Math.min(Math.max(0, this.free.x - 320), WORLD_WIDTH - 640);
  }

  private draw(): void {
    const siege = SeigeData.instance;
    for (let k = 0; k < LANDS; k++) this[`land${k}`].data = SeigeAreaDefinition.instance.getOpenVo(k + 1);
    // Lands count from 1 and points from 0. Raising the number to at least 1 keeps the index valid
    // when getNullAreaId gives 0.
    const place = Math.max(1, siege.getNullAreaId());
    this.free.visible = siege.canNote1;
    this.free.position.set(landPoints[place - 1][0] + 92, landPoints[place - 1][1] + 4);
    this.note.visible = siege.canNote2;
    this.rewardBtn.refuses = !siege.rewards;
    // In spite of its name, hasKing is used here for the king's name, and a missing one means that
    // there is no king.
    const king = siege.hasKing();
    this.king.text = getLanguage(1002678 /* 王 {0} */, king ?? getLanguage(1002605 /* 虚位以待 */));
    // The king owns all capitals, so the first one has the king's power.
    this.zdl.text = king && powerText(siege.getCity(siege.mainCitys[0])?.fighting ?? 0);
    siege.mainCitys.forEach((id, at) => {
      const k = at as 0 | 1 | 2;
      const { area_id = 0, pid = 0, name = '', fighting = 0 } = siege.getCity(id) ?? {};
      this[`land${k}_`].text = SeigeAreaDefinition.instance.getVo(area_id).area_name;
      this[`idxLb${k}`].text = pid ? name : getLanguage(1002649 /* 虚位以待 */);
      this[`idxLb${k}`].look = pid ? 'count' : 'warning';
      this[`zdl${k}`].text = pid ? powerText(fighting) : '';
    });
  }
}
