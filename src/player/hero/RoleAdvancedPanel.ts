import { getAttributesList } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { AvancedConsumeDefinition, AvancedDefinition, TalentDefinition } from '../../config/tables/heroGrowth';
import { ItemDefinition, ItemVo } from '../../config/tables/ItemDefinition';
import { tellFeatures } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { paper, redDot } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ChooseRolePanel } from '../../widgets/ChooseRolePanel';
import { Alert } from '../../widgets/dialogs/Alert';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { costCell, type Places, placeValues, showCost, stepNext, stepNow } from '../../widgets/growth';
import { gainsText } from '../../widgets/heroTexts';
import { frameOf } from '../../widgets/itemCells';
import { BagData } from '../bag/BagData';
import { RoleData } from '../RoleData';
import { RoleAdvancedEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { PANEL, PRICE, setVisible, TrainingPanel, valuesNext, valuesNow } from './TrainingPanel';

const CARD = { x: 262, y: PRICE, width: 72, height: 72 };

export const RoleAdvancedPanelSkin = skin(
  'RoleAdvancedPanelSkin',
  PANEL,
  paper({ height: PANEL.height }),
  stepNow('lb0', 16),
  valuesNow(72),
  label('note', { look: 'noteOnPaper', left: 32, right: 32, y: 118, align: 'center', fit: true }),
  group(
    'group',
    PANEL,
    stepNext('lb1', 16),
    valuesNext,
    label('note2', { look: 'noteOnPaper', size: 18, x: 112, y: PRICE + 8, width: 140, fit: true }),
    costCell('itemBg', 'meteral', 'count', { x: 32, y: PRICE, countAt: { x: 80, y: 36, width: 140 } }),
    group(
      'cardGroup',
      PANEL,
      image('addBtn', CARD),
      image('cardSign', {
        source: 'kit_json.add',
        x: CARD.x + 16,
        y: CARD.y + 16,
        width: 40,
        height: 40,
        touchEnabled: false,
      }),
      image('addPic', { ...CARD, touchEnabled: false }),
      label('note3', { look: 'noteOnPaper', size: 18, x: CARD.x + 80, y: PRICE + 24, width: 110, fit: true }),
    ),
    button('btn', { x: 468, y: PRICE + 4, width: 140 }, redDot('btnNote')),
  ),
  label('noteMax', { look: 'noteOnPaper', size: 24, left: 32, right: 32, y: PRICE + 20, align: 'center' }),
);

const places: Places = {
  atk0: [106, 156],
  hp0: [106, 156],
  def0: [397, 446],
  sdef0: [397, 446],
  lb0: [216, 280],
};

/** The item that advances take. */
const MATERIAL = 101;
const NO_CARD = 1357;
const NO_MATERIAL = 1358;

/** Advances: each adds a share of the first values, some open a talent, and the higher ones take another hero. */
export class RoleAdvancedPanel extends skinned(TrainingPanel, RoleAdvancedPanelSkin) {
  private enough = false;
  private needsCard = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.note2.text = getLanguage(1001105);
    this.note3.text = getLanguage(1001106);
    this.btn.text = getLanguage(1001102);
    BindUtil.bindSetter(this.showCard, RoleData.instance, 'consumeVo', this);
    BindUtil.bindSetter(() => this.parent && this.showRole(this.vo), BagData.instance, 'update');
    this.btn.on(TAP, this.advance, this);
    this.addBtn.on(TAP, () => this.vo && ChooseRolePanel.instance.show(this.vo.eat_quality, -1, 0, 2));
    this.meteral.on(TAP, () => {
      const { guide, name } = ItemDefinition.instance.getVo(MATERIAL);
      GetFromPanel.instance.show(guide, name);
    });
  }

  protected refresh(hero: HeroVo, isSame: boolean): void {
    const { stages, quality, levelup_id, job } = hero;
    const role = RoleData.instance;
    const gains = Object.entries(getAttributesList(AvancedDefinition.instance.getVo(levelup_id).effect));
    const next = AvancedConsumeDefinition.instance.find(stages + 1, quality);
    const isOpen = !!next && next.lord_level <= role.level;
    this.lb0.text = getLanguage(1001130, stages);
    this.lb1.text = getLanguage(1001130, stages + 1);
    placeValues(this, places, !isOpen);
    this.showNow(
      gains.map(([key, gain]) => [key, Math.floor(gain * stages)]),
      isSame,
    );
    this.showNext(gains.map(([key, gain]) => [key, Math.floor(gain * stages) + Math.floor(gain)]));
    const [item] = getRewards(next?.consume);
    this.enough = item instanceof ItemVo && showCost(item, [this.itemBg, this.meteral, this.count], true);
    this.needsCard = isOpen && next.consume_card > 0;
    this.chooseCard(hero, isSame);
    const talent = TalentDefinition.instance.getNextVo(stages, job, quality);
    this.note.text = talent && getLanguage(1001107, talent.stage_level) + talent.name + gainsText(talent.effect);
    setVisible(isOpen, this.group);
    setVisible(!isOpen, this.noteMax);
    this.noteMax.text = next?.lord_level ? getLanguage(1001176, next.lord_level) : getLanguage(1001132);
  }

  noteChange(): void {
    this.btnNote.visible = this.has('canAdvanced');
  }

  /** Offers the first hero who can be taken, or keeps the one whom the player has picked for this hero. */
  private chooseCard({ eat_quality }: HeroVo, isSame: boolean): void {
    const role = RoleData.instance;
    const cards = this.needsCard ? role.getQualityHeros(eat_quality) : [];
    const picked = isSame && cards.find(({ id }) => id === role.consumeVo?.id);
    role.consumeVo = picked || cards[0];
    this.cardGroup.visible = this.needsCard;
    this.showCard(role.consumeVo);
  }

  private showCard(card: HeroVo | undefined): void {
    this.addBtn.source = card ? frameOf(card.quality) : 'ui_json.ui_50';
    this.addPic.source = card && `${card.pic}_png`;
    setVisible(!!card, this.addPic);
    setVisible(!card, this.cardSign);
  }

  private advance(): void {
    tellFeatures('guideStep', 117, 2);
    const { vo } = this;
    const card = this.needsCard ? RoleData.instance.consumeVo : undefined;
    if (!vo) return;
    if (!this.enough) ErrorCode.addCode(NO_MATERIAL);
    else if (this.needsCard && !card) ErrorCode.addCode(NO_CARD);
    else {
      // Whom the player is asked about, whatever the window shows by the time of the answer.
      const event = new RoleAdvancedEvent(vo.id, card?.id ?? 0);
      if (card) Alert.instance.show(getLanguage(1001171), () => this.ask(event));
      else this.ask(event);
    }
  }
}
