/*
 * Shows one block of five floors and runs the automatic series of fights from it. A tap on a fight
 * goes to `TowerChain`, and a change of `TowerData.update` leads back to `refresh`. That method
 * picks the block, fills the floors and tells the chain whether to rest or go on. The chain holds
 * the switch for automatic fights, and the check box only mirrors it.
 */
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { DropVo } from '../../config/tables/DropDefinition';
import { tellFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { helpButton, inMiddle, lacquer, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, checkBox, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { PlainAward } from '../../widgets/goods/itemCells';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { BLOCK } from './rules';
import { TowerChain } from './TowerChain';
import { TowerData } from './TowerData';
import { TowerMriRwPanel } from './TowerMriRwPanel';
import { FLOOR, TowerRender } from './TowerRender';
import { TowerRwPanel } from './TowerRwPanel';
import { TowerDefinition } from './tables';

/** Place of the lowest visible floor. */
const LOWEST = { x: 40, y: 758 };
/** Height of the area above the bottom bar. */
export const FOOT_HEIGHT = 126;

const TowerPanelSkin = skin(
  'TowerPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { source: '226bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(1136),
  lacquer(
    { y: 102, height: 104 },
    label('nameLb', { look: 'heading', x: 14, y: 16, width: 88, fit: true }),
    label('lb', { look: 'note', x: 20, y: 62, textId: 1003302 /* 奖励 */ }),
    list('list', {
      x: 104,
      y: 20,
      scaleX: 0.72,
      scaleY: 0.72,
      itemRenderer: () => PlainAward,
      layout: row({ hgap: 8 }),
    }),
    image('pic', { x: 404, y: 17, width: 70, height: 70, touchEnabled: false }),
    label('nameLb1', { look: 'note', x: 484, y: 22, width: 124, fit: true, textId: 1003334 /* 此层塔主 */ }),
    label('holder', { look: 'body', x: 484, y: 52, width: 124, fit: true }),
  ),
  // This place covers nothing of the highest floor, where the chest stands.
  veil('chestHint', { ground: 'chestHintGround', x: 326, y: 306, width: 270 }),
  lacquer(
    { bottom: FOOT_HEIGHT, height: 92 },
    checkBox('istrue', { x: 18, y: 28, textId: 1003303 /* 自动挑战 */ }),
    label('countdown', { look: 'gain', x: 166, y: 30, width: 38, fit: true }),
    helpButton('ruleBtn', { x: 206, y: 18, width: 54, height: 54 }),
    button('recordBtn', { x: 274, y: 14, width: 160, kind: 'claim', textId: 1003318 /* 每日奖励 */ }),
  ),
);

/** Shows five floors of the tower. */
export class TowerPanel extends skinned(UIPanel, TowerPanelSkin) {
  /** The five floors, from the lowest on. */
  private floors: TowerRender[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const tower = TowerData.instance;
    // Index 0 is the lowest floor, and each further one lies 140 pixels higher: 758, 618, 478,
    // 338, 198. The first, third and fifth are turned, so the enemies alternate between the sides.
    for (let k = 0; k < BLOCK; k++) {
      const floor = new TowerRender();
      floor.position.set(LOWEST.x, LOWEST.y - k * FLOOR.height);
      if (k % 2 === 0) floor.turn();
      // The handlers read `floor.data` at the time of the tap, because `refresh` gives the same
      // five renderers the rows of another block.
      floor.attack.on(TAP, () => this.fight(floor.data.level));
      floor.chest.on(TAP, () => TowerRwPanel.instance.show(floor.data));
      floor.won.on(TAP, () => TowerRwPanel.instance.show(floor.data, 'opened'));
      this.floors.push(floor);
    }
    // Lower floors lie in front.
    this.grpMid.addChild(...this.floors.toReversed(), this.chestHintGround);
    this.list.on(TAP, showTappedItem);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005039 /* 一 每胜一层，才… */, 3));
    this.recordBtn.on(TAP, () => {
      // After a new login, the tower's state may not have arrived yet.
      if (tower.myTower) TowerMriRwPanel.instance.show(tower.myTower.rewardLevel);
    });
    this.istrue.on('change', (isOn: boolean) => {
      TowerChain.instance.isOn = isOn;
    });
    this.watch(tower, ['update'], this.refresh);
    // These parts depend on the player's state, and `refresh` does nothing until that has arrived.
    this.recordBtn.visible = this.chestHintGround.visible = this.countdown.visible = false;
  }

  override show(): void {
    super.show();
    tellFeatures('guideStep', Guides.tower, 1);
  }

  /**
   * A series doesn't outlast the panel: closing it takes the chain out of the tower too.
   */
  override hide(): void {
    super.hide();
    TowerChain.instance.leave();
  }

  private fight(floor: number): void {
    TowerChain.instance.begin(floor);
    tellFeatures('guideStep', Guides.tower, 2);
  }

  /**
   * Rebuilds the whole panel from the current state, so it can run any number of times. It returns
   * early while the state is unknown.
   */
  private refresh(): void {
    const [tower, chain] = [TowerData.instance, TowerChain.instance];
    const { myTower, isAtTop, isChestWaiting } = tower;
    if (!myTower) return;
    const { level, occupyName, pictureId, rewardState } = myTower;
    const isHalted = isChestWaiting || isAtTop;
    // After the chest is open, the next five floors appear. The player decides when to go on.
    const isNewBlock = level % BLOCK === 0 && !isHalted;
    // Rounds up to the end of the block. Level 134 gives 135. Level 135 also gives 135 while its
    // chest waits, but 140 once it is open, since 136 is rounded instead. A new player at level 0
    // gets 5.
    const top = BLOCK * Math.ceil((isNewBlock ? level + 1 : level) / BLOCK);
    // This comes before `nextFight` below, so that the chain already knows that no fight is due.
    if (isNewBlock) chain.isDue = false;

    this.chestHint.text = getLanguage(isAtTop ? 1003333 /* 高塔之巅，已在你… */ : 1003330 /* 先打开宝箱，再往… */);
    this.chestHintGround.visible = isHalted;
    if (isHalted) chain.rest();
    else chain.nextFight(this.countdown);
    // Read back after the chain was called, as the chain is the owner of this value.
    this.istrue.selected = chain.isOn;
    this.nameLb.text = top + getLanguage(1003312 /* 层 */);
    this.holder.text = occupyName || getLanguage(1003324 /* 虚位以待 */);
    if (occupyName) setHero1(this.pic, pictureId);
    else this.pic.source = '226_json.226_6';
    // With top = 135 the floors are 131 to 135, from the lowest on.
    for (const [k, floor] of this.floors.entries()) {
      floor.data = TowerDefinition.instance.getVo(top - BLOCK + k + 1);
    }
    this.recordBtn.visible = rewardState === 1;
    // The preview belongs to the block's highest floor. Only a random first reward has a list of
    // what it can give; for any other kind the list stays empty.
    const [drop] = getRewards(TowerDefinition.instance.getVo(top).reward);
    this.list.dataProvider = drop instanceof DropVo ? getRewards(drop.client_reward) : [];
  }
}
