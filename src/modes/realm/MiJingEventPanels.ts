/*
 * Shows two popups for what the player meets at a point of the map, each with a scene that puts
 * the player's figure beside that of the point. The first tells the story with its price and
 * possible finds, the second offers the fight with the called boss. Both take a SpotVo in show and
 * hand over through MiJingData: setting topUpdate or topUpdate1 to true brings up a panel for
 * choosing heroes, because MiJingPanel watches these flags. Points without a fight go to trigger
 * instead.
 */
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { DropDefinition } from '../../config/tables/DropDefinition';
import { isOpen } from '../../core/feature';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { paperInner, SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned, View } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { type ItemRecord, ItemRender, iconOf } from '../../widgets/goods/itemCells';
import { showFigure } from '../../widgets/heroes/figure';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { trigger } from './MiJingCommands';
import { Kind, MiJingData, type SpotVo } from './MiJingData';
import { MiJingFriendPanel } from './MiJingFriendPanel';
import { leaderOfGroup, looksOf } from './MiJingRender';
import type { MiJingVo } from './tables';

const SCENE = { width: 564, height: 240 };
const GROUND_Y = 204;

const MeetingSkin = skin(
  'MeetingSkin',
  { ...SCENE, touchEnabled: false, touchChildren: false },
  image('bg', { source: '263_json.scene', ...SCENE }),
);

/** The player's figure in front of what is at a point. */
class Meeting extends skinned(View, MeetingSkin) {
  /**
   * Both figures stand on the same ground line. The player's picture id is read at this moment, so
   * a changed picture appears the next time the scene is shown.
   */
  show(spot: SpotVo): void {
    UIUtil.showMc(this, getMovieClipStr(RoleData.instance.pictureId), { name: 'player', x: 176, y: GROUND_Y });
    const looks = looksOf(spot);
    const place = { x: 392, y: GROUND_Y };
    // looksOf gives either a string, which names a movie clip, or the looks that showFigure takes.
    // The clip is enlarged only if showMc hands one back, hence the ?. before scale.
    if (typeof looks !== 'string') showFigure(this, looks, { ...place, room: 186, scale: 1.2 });
    else UIUtil.showMc(this, looks, { ...place, name: 'figure' })?.scale.set(1.5);
  }
}
const meeting = part(Meeting);

/** Heights of the popups with a scene: with possible finds, and without any. */
const [TALL, LOW] = [656, 470];

const MiJingTshPanel1Skin = skin(
  'MiJingTshPanel1Skin',
  SCREEN,
  popup(
    'panel',
    { height: TALL },
    meeting('scene', { x: 10, y: 10 }),
    label('lb', { look: 'onPaper', x: 28, y: 268, width: 528, lineSpacing: 6 }),
    label('maybeGains', { look: 'noteOnPaper', x: 28, y: 364, textId: 1007753 /* 可能获得： */ }),
    strip('bar', 'list', { x: 20, y: 390, width: 544, height: 136, padding: 10, itemRenderer: () => ItemRender }),
    paperInner(
      'cost',
      { x: 28, bottom: 32, width: 208, height: 72 },
      image('priceIcon', { x: 10, y: 8, width: 56, height: 56 }),
      richLabel('priceLb', { look: 'onPaper', x: 74, y: 22, width: 124, align: 'center', fit: true }),
    ),
    button('btn3', { right: 28, bottom: 30, width: 308, height: 76, textId: 1007729 /* 继续 */ }),
  ),
);

/** For each kind of point, the field of the stage that has its possible finds. */
const finds: Record<number, keyof MiJingVo> = {
  [Kind.general]: 'wj_reward',
  [Kind.city]: 'city_reward',
  [Kind.cave]: 'hole_reward',
  [Kind.village]: 'village_reward',
  [Kind.summoning]: 'summon_reward2',
};
const fights: number[] = [Kind.general, Kind.city];
/** Id of the text that the player lacks something. The next ids are the names of countries. */
const LACKING = 1007732 /* {0}不足，可以… */;

/** Tells the story of a point, with its price and its possible finds. The player can then enter. */
export class MiJingTshPanel1 extends skinned(Dialog, MiJingTshPanel1Skin) {
  static get instance(): MiJingTshPanel1 {
    return single(MiJingTshPanel1);
  }

  private spot!: SpotVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    this.btn3.on(TAP, this.enter, this);
  }

  override show(spot: SpotVo): void {
    super.show();
    this.spot = spot;
    this.scene.show(spot);
    this.lb.text = this.story;
    const column = finds[spot.id];
    // The column holds drop ids separated by semicolons, and flatMap joins the rewards of all
    // these drops into one list. A kind without a column falls back to a string, so that split
    // still works.
    const drops = String((column && MiJingData.instance.stage[column]) || '').split(';');
    const rewards = drops.flatMap((id) => getRewards(DropDefinition.instance.find(id)?.client_reward));
    this.maybeGains.visible = this.bar.visible = rewards.length > 0;
    this.list.dataProvider = rewards;
    // Without finds the popup is 656 - 470 = 186 pixels lower, which takes away the room of the
    // hidden caption and strip. The price and the button hang from the bottom edge and move up
    // with it.
    this.panel.height = rewards.length ? TALL : LOW;
    const { price } = this;
    this.cost.visible = !!price;
    if (!price) return;
    this.priceIcon.source = iconOf(price);
    this.priceLb.runs = AutoUtil.getCountStr(this.held, price.num);
  }

  /**
   * Country names follow directly after the LACKING text, so country 2 gives text 1007734, and
   * countries have to count from 1. A general's talk takes the leader's name first and the country
   * second, while a city's takes the country alone. A spot without a monsterId uses the eventID of
   * the realm.
   */
  private get story(): string {
    const { id, talk, monsterId } = this.spot;
    if (!fights.includes(id)) return talk;
    const { name, country } = leaderOfGroup(monsterId || MiJingData.instance.eventID);
    const land = getLanguage(LACKING + country);
    return id === Kind.general ? getReplaceString(talk, name, land) : getReplaceString(talk, land);
  }
  /**
   * Kinds that are missing from finds have no price, even if cost_item is set. Of several cost
   * items the first one counts.
   */
  private get price(): ItemRecord | undefined {
    return this.spot.id in finds ? getRewards(this.spot.cost_item)[0] : undefined;
  }
  /**
   * Needs a price: the cast hides a possible undefined, and reading itemId from that would throw.
   * Both show and enter test the price before they come here.
   */
  private get held(): number {
    return BagData.instance.getCount((this.price as ItemRecord & { itemId: number }).itemId);
  }

  /**
   * With a price of 3 and 2 held, the player gets a message that names the item, and nothing
   * starts. With 3 held the entry goes on. A spot whose sign is set skips this test. Nothing is
   * taken from the bag here.
   */
  private enter(): void {
    const { price, spot } = this;
    const realm = MiJingData.instance;
    this.hide();
    if (price && !spot.sign && this.held < price.num) ErrorCode.addCode(0, getLanguage(LACKING, price.name));
    else if (spot.id === Kind.general) realm.topUpdate1 = true;
    else if (spot.id === Kind.city) realm.topUpdate = true;
    else trigger();
  }
}

const MiJingTshPanelSkin = skin(
  'MiJingTshPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: LOW, textId: 1007722 /* 首领苏醒 */ },
    meeting('scene', { x: 10, y: 10 }),
    // “石像醒来了，它很难独自打倒。请好…”
    label('lb', { look: 'onPaper', x: 28, y: 272, width: 528, lineSpacing: 6, align: 'center', textId: 1007723 }),
    button('friendsBtn', {
      x: 28,
      bottom: 32,
      width: 256,
      height: 76,
      kind: 'second',
      textId: 1007720 /* 好友助战 */,
    }),
    button('btn3', { right: 28, bottom: 32, width: 256, height: 76, textId: 1007721 /* 出战 */ }),
  ),
);

/** Asks whether the player fights the called boss alone or with friends. */
export class MiJingTshPanel extends skinned(Dialog, MiJingTshPanelSkin) {
  static get instance(): MiJingTshPanel {
    return single(MiJingTshPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.friendsBtn.on(TAP, () => {
      this.hide();
      MiJingFriendPanel.instance.show();
    });
    this.btn3.on(TAP, () => {
      this.hide();
      MiJingData.instance.topUpdate = true;
    });
  }

  override show(spot: SpotVo): void {
    super.show();
    this.scene.show(spot);
    // Read anew at each show, so a feature that opens in the meantime counts from the next time
    // on.
    this.friendsBtn.enabled = isOpen(Functions.friends);
  }
}
