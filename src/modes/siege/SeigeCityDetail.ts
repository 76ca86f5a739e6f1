/*
 * Shows one town and sends the player's decisions about it. `show` stores the town's id and asks
 * for the guards if somebody owns the town; the reply fills `SeigeData.detail` and raises
 * `cityDetailChange`, which leads to `draw`. Stationing raises `stationChange`, which asks for the
 * details again, so the places on screen follow the server. The same button attacks a foreign
 * town, gives up an own one, or closes the dialog for the open town. An attack puts its target
 * into `WarData` and changes the scene.
 */
import { MonsterGroupDefinition } from '../../battle/tables';
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_SEIGE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft } from '../../core/time/countdown';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { SceneManager } from '../../core/ui/SceneManager';
import { heading, paperInner, powerWell, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { newHero } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { Alert } from '../../widgets/dialogs/Alert';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, frameOf, paperColor, tint } from '../../widgets/goods/itemCells';
import { ChooseRolePanel } from '../../widgets/heroes/ChooseRolePanel';
import { roleHead } from '../../widgets/heroes/RoleHead1';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { OPEN, WEAKEST } from './rules';
import { holderOf, pictureOf, townGrade, townPlace } from './SeigeCells';
import { type Guard, SeigeData, type Town } from './SeigeData';
import { SeigeDetailEvent, SeigeGiveUpEvent, SeigeQuickStationEvent, SeigeStationEvent } from './SeigeEvents';
import { SeigePowerDefinition } from './tables';

/**
 * A hero with any awakening gets this grade in place of the hero's own quality.
 */
const AWAKENED_GRADE = 7;

const RolesAddRenderSkin = skin(
  'RolesAddRenderSkin',
  { width: 110, height: 124, touchChildren: false },
  image('bg', { x: 10, width: 90, height: 90 }),
  image('pic', { x: 10, width: 90, height: 90 }),
  image('addBtn', { source: 'kit_json.add', x: 33, y: 23 }),
  label('count', { look: 'count', x: 16, y: 64, width: 78, align: 'right' }),
  label('nameLb', { look: 'onPaper', size: 20, x: 0, y: 94, width: 110, align: 'center', fit: true }),
);

/** A place for a hero who guards the town. */
class RolesAddRender extends skinned(ListRenderer<Guard>, RolesAddRenderSkin) {
  /**
   * A free place has a `heroId` of 0. It then gets an empty name, no picture and a plain
   * background, which also clears what the row showed before.
   */
  protected refresh(): void {
    const { heroId, awake, lv } = this.data;
    const isOwn = SeigeCityDetail.instance.isOwn;
    // The plus sign invites a tap, so it appears just where `tapPlace` can be reached: on a free
    // place in the player's own town.
    this.addBtn.visible = !heroId && isOwn;
    this.count.text = lv > 1 ? lv : '';
    const { name = '', quality = 0, pic } = heroId ? newHero(heroId) : {};
    const grade = awake ? AWAKENED_GRADE : quality;
    // Each five steps of awakening count as one layer: 12 gives `+2`, while 4 gives no suffix but
    // still the awakened grade.
    const layers = Math.floor(awake / 5);
    this.bg.source = heroId ? frameOf(grade) : 'ui_json.ui_50';
    this.pic.source = pic && `${pic}_png`;
    this.nameLb.text = name + (layers ? `+${layers}` : '');
    tint(this.nameLb, grade);
  }
}

const SeigeCityDetailSkin = skin(
  'SeigeCityDetailSkin',
  SCREEN,
  popup(
    'panel',
    { height: 744, textId: 1002610 /* 攻打城池 */ },
    paperInner({ y: 48, height: 176 }, image('city', { x: 30, y: 10, width: 200, height: 158 })),
    label('nameLb', { look: 'headingOnPaper', x: 250, y: 66, width: 206, fit: true }),
    label('owner', { look: 'onPaper', x: 250, y: 110, width: 206, fit: true }),
    group(
      'defence',
      { x: 250, y: 146, width: 206, height: 70 },
      label({ look: 'noteOnPaper', width: 206, textId: 1002615 /* 守城战力： */ }),
      powerWell('zdl', { x: 0, y: 30, width: 200 }),
    ),
    roleHead('head', { x: 462, y: 84 }),
    heading({ y: 236, width: 320, textId: 1002611 /* 占领奖励 */ }),
    paperInner({ y: 274, height: 104 }),
    list('reward', { x: 28, y: 280, layout: row({ hgap: 10 }), itemRenderer: () => BossRWRender }),
    label({ look: 'noteOnPaper', x: 330, y: 306, width: 230, align: 'center', textId: 1002616 /* 每8小时一份，可… */ }),
    group(
      'guards',
      { y: 382, width: 584, height: 240 },
      heading({ y: 0, width: 320, textId: 1002612 /* 守军 */ }),
      list('roles', { x: 44, y: 46, layout: row({ hgap: 18 }), itemRenderer: () => RolesAddRender }),
      paperInner(
        { y: 182, height: 48 },
        label('addLb', { look: 'gainOnPaper', size: 20, left: 14, right: 14, y: 12, align: 'center', fit: true }),
      ),
    ),
    label('delLb', { look: 'warningOnPaper', size: 20, left: 30, right: 30, bottom: 103, align: 'center', fit: true }),
    button('quickBtn', { x: 46, bottom: 30, width: 220, height: 72, kind: 'second', textId: 1002620 /* 一键驻守 */ }),
    button('fightBtn', { bottom: 30, width: 236, height: 72 }),
  ),
);
/**
 * Without the guards the popup is 188 lower. The buttons are placed from the bottom edge and move
 * up with it.
 */
const POPUP_HEIGHTS = { guarded: 744, free: 556 };
/**
 * Alone, the button of 236 is centred in a width of 584: (584 - 236) / 2 = 174. Beside `quickBtn`,
 * which ends at 266, it starts at 316.
 */
const FIGHT_X = { alone: 174, beside: 316 };

/** Shows a town with its income and its guards. The player can attack it, or guard it if it is their own. */
export class SeigeCityDetail extends skinned(Dialog, SeigeCityDetailSkin) {
  static get instance(): SeigeCityDetail {
    return single(SeigeCityDetail);
  }

  private cityId = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const siege = SeigeData.instance;
    this.display(siege, ['cityDetailChange', 'update'], this.draw);
    // The owner's picture is read from `SingleRoleData` and can arrive after the town's details,
    // so the dialog is drawn again then.
    this.watch(SingleRoleData.instance, ['faces'], this.draw);
    // The replies to stationing don't touch `detail`, so the new guards have to be fetched.
    this.watch(siege, ['stationChange'], this.ask);
    this.reward.on(TAP, showTappedItem);
    this.roles.on(TAP, ({ target }: Touch) => {
      const place = closest(target, RolesAddRender)?.data;
      // Guards of other players can be seen, but taps on them do nothing.
      if (place && this.isOwn) this.tapPlace(place);
    });
    this.quickBtn.on(TAP, () => this.fillPlaces());
    this.fightBtn.on(TAP, () => (this.isOwn ? this.giveUp() : this.attack()));
  }

  /**
   * The id has to be stored first, because `town`, and with it `ask` and `draw`, depends on it.
   */
  override show(cityId: number): void {
    this.cityId = cityId;
    super.show();
    this.ask();
  }

  /**
   * Callers must be sure that the town is known. `draw` checks this before it uses the getter.
   */
  private get town(): Town {
    return SeigeData.instance.getCity(this.cityId)!;
  }
  get isOwn(): boolean {
    // The player's own id is turned into a number, since a strict comparison with a string would
    // fail.
    return this.town.pid === Number(RoleData.instance.pid);
  }

  private ask(): void {
    // A town without an owner has no stationed heroes to ask for; its defence comes from
    // `MonsterGroupDefinition`.
    if (this.town.pid) this.send(new SeigeDetailEvent({ id: this.cityId }));
  }
  private send(event: SeigeDetailEvent | SeigeStationEvent | SeigeGiveUpEvent | SeigeQuickStationEvent): void {
    MvcEventDispatcher.dispatch(UI_ID_SEIGE, event);
  }

  private draw(): void {
    const siege = SeigeData.instance;
    // After the player has signed out, there are no towns.
    if (!siege.getCity(this.cityId)) return;
    const { town, isOwn } = this;
    const { detail } = siege;
    const isOpen = town.city_type === OPEN;
    const isGuarded = town.pid > 0 && !isOpen;
    // `detail` may still describe the town that was opened before. Until the right reply is there,
    // the list stays empty instead of showing foreign guards.
    const guards = isGuarded && detail.cityId === town.cityId ? detail.heros : [];
    this.panel.height = isGuarded ? POPUP_HEIGHTS.guarded : POPUP_HEIGHTS.free;
    this.city.source = pictureOf(town);
    this.nameLb.text = townPlace(1002617 /* {0}·{1} */, town);
    tint(this.nameLb, townGrade(town));
    this.owner.text = getLanguage(1002614 /* 城主：{0} */, holderOf(town));
    this.reward.dataProvider = getRewards(town.reward);
    this.guards.visible = this.head.visible = isGuarded;
    this.head.sex = isOwn ? RoleData.instance.pictureId : SingleRoleData.instance.getsingle(town.pid).pictureId;
    this.roles.dataProvider = guards;
    // The attributes of all guards are added up into one list. Free places contribute an empty
    // list.
    const added = guards.flatMap(wallOf).reduce<Attribute[]>(addAtt, []);
    this.addLb.text = added.map((one) => AttributeDefinition.instance.getNameAtt1(...one)).join('     ');
    this.defence.visible = !(isOwn && isOpen);
    // The first attribute of the sum counts as the wall, in hundredths of a percent: 1500 becomes
    // 15. Without guards it is 0.
    this.zdl.text = this.powerBehind((added[0]?.[1] ?? 0) / 100);
    // “实力削弱”
    this.delLb.text = isOwn ? '' : `(${getLanguage(1005028)}：${siege.getCityEffect(RoleData.instance.pid)}%)`;
    this.quickBtn.visible = isOwn && !isOpen;
    // The three texts must match what `giveUp` and `attack` do on a tap.
    this.fightBtn.text = getLanguage(isOwn ? (isOpen ? 1000002 /* 确定 */ : 1002619 /* 放弃 */) : 1002618 /* 攻打 */);
    // This reads `quickBtn.visible`, so it has to follow the line that sets it.
    this.fightBtn.x = this.quickBtn.visible ? FIGHT_X.beside : FIGHT_X.alone;
  }

  /**
   * The power that defends the town. Guards raise the owner's power by some percent, and each further town of the owner
   * lowers it.
   */
  private powerBehind(wall: number): number {
    const siege = SeigeData.instance;
    const { town } = this;
    const { cityId, fighting } = siege.detail;
    // The power from the details wins if it belongs to this town and isn't 0. Otherwise the value
    // from the list of towns is used, or 0 if that is missing too.
    const power = town.pid
      ? (cityId === town.cityId && fighting) || (town.fighting ?? 0)
      : MonsterGroupDefinition.instance.getVo(town.monster_group).getZdl();
    // With a power of 20000, a wall of 15 and a loss of 5, the change is 10 and the result 22000.
    // The loss applies to owned towns alone, and the change can't fall below `-WEAKEST`.
    const change = Math.max(-WEAKEST, wall - (town.pid ? siege.getCityEffect(town.pid) : 0));
    return Math.floor((power * (100 + change)) / 100);
  }

  private tapPlace({ pos, heroPid }: Guard): void {
    const { cityId } = this;
    if (heroPid) {
      // A tap on a taken place sends the guard away. The `pid` of 0 means that nobody follows, and
      // `kickId` lets the reply release the hero in `RoleData`.
      this.send(new SeigeStationEvent({ cityId, pid: 0, pos, kickId: heroPid }));
      return;
    }
    // The chosen hero goes to the town and place that were tapped, because `cityId` and `pos` are
    // fixed when the list opens.
    ChooseRolePanel.instance.show({
      heroes: RoleData.instance.getNotStationHeros(),
      deed: 1002623 /* 驻守 */,
      choose: ({ id }) => this.send(new SeigeStationEvent({ cityId, pid: id, pos })),
      busy({ defCity }) {
        const town = defCity > 0 && SeigeData.instance.getCity(defCity);
        // A hero without a post, or with a post in an unknown town, counts as not busy.
        if (!town) return undefined;
        const name = `<font color="${paperColor(townGrade(town))}">${town.city_name}</font>`;
        // A guard of another town can come here.
        return { markup: getLanguage(1002624 /* 驻守于{0} */, name), isFree: defCity !== cityId };
      },
    });
  }

  private fillPlaces(): void {
    const free = SeigeData.instance.detail.heros.filter(({ heroId }) => !heroId).length;
    const pids = RoleData.instance.getNotStationHeroIds(free);
    // A full town gets a message. If there are free places but no heroes for them, nothing is
    // sent.
    if (!free) ErrorCode.addCode(Codes.townFull);
    else if (pids.length) this.send(new SeigeQuickStationEvent({ cityId: this.cityId, pids }));
  }

  private giveUp(): void {
    // The open town can't be given up; its button says OK and just closes the dialog.
    if (this.town.city_type === OPEN) {
      this.hide();
      return;
    }
    Alert.instance.show(getLanguage(1002621 /* 放弃这座城，驻守… */), () => {
      this.send(new SeigeGiveUpEvent({ id: this.cityId }));
      this.hide();
    });
  }

  /**
   * The checks run from hard obstacles to a mere warning: a protected town and missing attempts
   * stop the attack, while the loss of another town in the same land has to be confirmed.
   * Protection is tested for owned towns only.
   */
  private attack(): void {
    const { pid, safeUntil } = this.town;
    if (pid && timeLeft(safeUntil) > 0) ErrorCode.addCode(Codes.townSafe);
    else if (VipData.instance.getLastTime(Attempts.siege) <= 0) ErrorCode.addCode(Codes.noSweeps);
    // “一片土地上只能占一座城。攻下这座…”
    else if (SeigeData.instance.hasAreaCity(this.cityId)) Alert.instance.show(getLanguage(1002622), () => this.fight());
    else this.fight();
  }

  private fight(): void {
    this.hide();
    // The target is written before the scene changes, so that it is in place when the war scene
    // appears. `warMode` carries the id of the town.
    assign(WarData.instance, { warMode: this.cityId, warType: Wars.siege });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }
}

/** The attributes that a guard adds to the town's defence. */
function wallOf({ heroId }: Guard): Attribute[] {
  // The hero's quality, not the level or the awakening, selects the row of `SeigePowerDefinition`.
  // A free place, an unknown hero or a missing row adds nothing.
  const hero = heroId ? UnitDefinition.instance.find(heroId) : undefined;
  return hero ? getAttributesArray(SeigePowerDefinition.instance.getVo(hero.quality)?.effect) : [];
}
