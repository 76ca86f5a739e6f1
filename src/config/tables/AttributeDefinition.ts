import { single } from '../../engine/single';
import { type Attribute, getOneAttributes } from '../formats/attributes';
import { from, keyedRows, num, record, text } from '../loading/table';

export class AttributeVo extends record({
  efect: from('effect', text),
  intro: text,
  /** Power that each point gives. */
  fighting: num,
  /** If not 0, values are hundredths of a percent. */
  percent: num,
}) {}

/** Names, weights and kinds of all attributes, and the texts made of them. */
export class AttributeDefinition extends keyedRows('fighting', AttributeVo, 'efect') {
  static get instance(): AttributeDefinition {
    return single(AttributeDefinition);
  }

  getVo(key: string): AttributeVo | undefined {
    return this.find(key);
  }
  getPower(key: string): number {
    return this.find(key)?.fighting ?? 0;
  }
  getName(key: string): string {
    return this.find(key)?.intro ?? '';
  }

  getValue(attributes: string): string | number {
    const [key, value] = getOneAttributes(attributes);
    return key === undefined ? 0 : this.getValue1(key, value!);
  }
  getValue1(key: string, value: number): string | number {
    return this.isPercent(key) ? `${value / 100}%` : value;
  }

  /** "攻击+120", "暴击+15.5%"; an empty text for an unknown key. */
  getNameAtt(key: string, value: number): string {
    return this.line(key, '+', this.getNumberFix(this.shown(key, value)));
  }
  getNameAtt1(key: string, value: number): string {
    return this.line(key, '：', this.getNumberFix(this.shown(key, value)));
  }
  getNameAtt2(key: string, value: number): string {
    return this.line(key, ' +', this.getNumberFix1(this.shown(key, value)));
  }

  /** Name and value of an attribute string's first pair. */
  getNameAttStr(attributes: string): string {
    const [key = '', value = 0] = getOneAttributes(attributes);
    return this.getNameAtt1(key, value);
  }
  getNameAttStr1(attributes: string, style = 1, factor = 1): string {
    const [key = ''] = getOneAttributes(attributes);
    const sign = ({ 1: '+', 2: '：+' } as Record<number, string>)[style] ?? '：';
    return this.getName(key) + sign + this.getNameAttStr2(attributes, factor);
  }
  getNameAttStr2(attributes: string, factor = 1): string {
    const [key = '', value = 0] = getOneAttributes(attributes);
    return this.getNumberFix(this.shown(key, value) * factor) + this.unit(key);
  }

  /** Writes a number with one decimal, unless it is whole. */
  getNumberFix(value: number): string {
    return Number.isInteger(value) ? String(value) : value.toFixed(1);
  }
  getNumberFix1(value: number): string {
    return Number.isInteger(value) ? String(value) : value.toFixed(2);
  }

  private line(key: string, sign: string, value: string): string {
    return this.find(key) ? this.getName(key) + sign + value + this.unit(key) : '';
  }
  private isPercent(key: string): boolean {
    return Boolean(this.find(key)?.percent);
  }
  private shown(key: string, value: number): number {
    return this.isPercent(key) ? value / 100 : value;
  }
  private unit(key: string): string {
    return this.isPercent(key) ? '%' : '';
  }
}

/** A text for each entry: "攻击：+120". */
export const getAttributesStringArray = (attributes: string): string[] =>
  attributes
    .split(';')
    .filter(Boolean)
    .map((entry) => AttributeDefinition.instance.getNameAttStr1(entry, 2));

/** Power of a list of attributes. Most records show it rounded down. */
export const powerOf = (attributes: Attribute[]): number =>
  attributes.reduce((sum, [key, value]) => sum + AttributeDefinition.instance.getPower(key) * value, 0);
