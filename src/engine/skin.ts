import type { Container } from 'pixi.js';
import { Component, type Pins } from './component';

/**
 * One part of a skin: how it is made, its name, and what lies in it. A view reads the part by that name, or by the word
 * behind it: `label('lb5 as endsIn')` is `this.endsIn` there, and lb5 for lessons and all who look for it by name.
 */
export interface SkinNode<Parts = {}, K extends Component = Component> {
  name?: string;
  /** Absent in a bundle, whose children lie where the bundle stands. */
  make?: () => K;
  children?: readonly SkinNode<any>[];
  /** Only for the compiler. */
  readonly parts?: Parts;
}

/** What every part can be told in its skin, besides what its own class adds. */
export interface PartProps extends Pins {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  alpha?: number;
  angle?: number;
  scaleX?: number;
  scaleY?: number;
  visible?: boolean;
  touchEnabled?: boolean;
  touchChildren?: boolean;
  touchThrough?: boolean;
}

type Nodes = readonly SkinNode<any>[];
type Intersect<U> = (U extends unknown ? (k: U) => void : never) extends (k: infer I) => void ? I : never;
type PartsOf<N> = N extends SkinNode<infer P> ? P : never;
export type PartsOfAll<C extends Nodes> = C extends readonly [] ? {} : Intersect<PartsOf<C[number]>>;

/** Makes the builder of a kit class: `image('bg', { source: 'ui_13' })`, or without a name where no code asks for it. */
export function part<K extends Component, Own extends object = {}>(Class: new () => K) {
  type Props = PartProps & Own;
  function describe(props: Props): SkinNode<{}, K>;
  function describe<N extends string>(name: N, props?: Props): SkinNode<Record<N, K>, K>;
  function describe(first: string | Props, second?: Props): SkinNode<any, K> {
    const [name, props] = typeof first === 'string' ? [first, second] : [undefined, first];
    return { name, make: () => setProps(new Class(), props ?? {}) };
  }
  return describe;
}

/** Declares a part that holds others: `group('panel', { y: 330 }, label('txt'), button('sureBtn'))`. */
export function holder<K extends Component, Own extends object = {}>(Class: new () => K, defaults: object = {}) {
  return <N extends string, const C extends Nodes>(
    name: N,
    props: PartProps & Own,
    ...children: C
  ): SkinNode<Record<N, K> & PartsOfAll<C>, K> => ({
    name,
    children,
    make: () => setProps(new Class(), { ...defaults, ...props }),
  });
}

/** Several parts side by side, as one value: what a function gives that composes a piece of a skin. */
export function bundle<const C extends Nodes>(...children: C): SkinNode<PartsOfAll<C>> {
  return { children };
}

/**
 * Numbered parts, from 0: `each('star', 5, (k) => image({ x: 30 * k }))` gives star0 to star4, read as
 * this[`star${k}`]. They are described when the first view of the skin is made, as the start doesn't need them.
 */
export function each<N extends string, K extends Component>(
  name: N,
  count: number,
  describe: (k: number) => SkinNode<any, K>,
): SkinNode<{ [key in `${N}${number}`]: K }> {
  let children: Nodes | undefined;
  return {
    get children() {
      children ??= Array.from({ length: count }, (_, k) => ({ ...describe(k), name: `${name}${k}` }));
      return children;
    },
  };
}

/** The fields that a view has of its parts. */
export type FieldsOf<Parts> = { [K in keyof Parts as K extends `${string} as ${infer Word}` ? Word : K]: Parts[K] };

export interface Skin<Parts = {}> {
  id: string;
  props: PartProps;
  children: Nodes;
  readonly parts?: Parts;
}

/** A view's looks as data. Its name is the class name followed by "Skin"; a few have names of their own. */
export function skin<const C extends Nodes>(id: string, props: PartProps, ...children: C): Skin<PartsOfAll<C>> {
  return { id, props, children };
}

/** The two names of a part: its own, and that of the view's field. */
const readName = (name: string): [part: string, field: string] => {
  const [part, field = part] = name.split(' as ');
  return [part, field];
};

const namesOf = (nodes: Nodes): string[] =>
  nodes.flatMap((node) => [...(node.name ? [node.name] : []), ...namesOf(node.children ?? [])]);

/**
 * A component whose parts come from its skin. They are made when first asked for or when the view is first attached,
 * and `childrenCreated` runs right after, once; so constructors and field initialisers leave parts alone.
 */
export abstract class View extends Component {
  static skin?: Skin<any>;
  private parts?: Record<string, Component>;

  constructor() {
    super();
    nameParts(new.target);
    this.on('added', this.makeParts, this);
  }

  /** Whether the parts exist already. */
  get hasParts(): boolean {
    return this.parts !== undefined;
  }

  /** A part by its name, for names that code composes; undefined where the skin has none. */
  partNamed(name: string): Component | undefined {
    this.makeParts();
    return this.parts![name];
  }

  /** Runs once, when the parts exist. */
  protected childrenCreated(): void {}

  private makeParts(): void {
    if (this.parts) return;
    this.parts = {};
    const skin = (this.constructor as typeof View).skin;
    if (skin) {
      const sizes = { ...(this.hasOwnWidth && { width: undefined }), ...(this.hasOwnHeight && { height: undefined }) };
      setProps(this, { ...skin.props, ...sizes });
      this.buildParts(this, skin.children);
    }
    this.childrenCreated();
  }

  private buildParts(parent: Component, nodes: Nodes): void {
    for (const { name, make, children = [] } of nodes) {
      const component = make?.();
      if (component) {
        if (name) {
          [component.label] = readName(name);
          this.parts![component.label] = component;
        }
        parent.addChild(component);
      }
      this.buildParts(component ?? parent, children);
    }
  }
}

type Ctor<T> = abstract new (...args: any[]) => T;

/** The base of a view with that skin: the parts are typed fields of it. A part that the skin lacks does not compile. */
export function skinned<B extends Ctor<View>, P>(
  Base: B,
  viewSkin: Skin<P>,
): B & (abstract new (...args: any[]) => FieldsOf<P>) {
  abstract class Skinned extends (Base as Ctor<View>) {
    static skin = viewSkin;
  }
  return Skinned as any;
}

/** Classes whose parts are fields already. */
const named = new Set<object>();

/** Names the parts when the first view of a class is made: there are hundreds of classes, and the start needs few. */
function nameParts(Class: Function): void {
  if (named.has(Class)) return;
  named.add(Class);
  const Base = Object.getPrototypeOf(Class);
  if (Base !== View) nameParts(Base);
  if (!Object.hasOwn(Class, 'skin')) return;
  for (const name of namesOf((Class as typeof View).skin?.children ?? [])) {
    const [part, field] = readName(name);
    Object.defineProperty(Class.prototype, field, {
      get(this: View) {
        return this.partNamed(part);
      },
      configurable: true,
    });
  }
}

/** Sets what a skin says of a part: pins tie it to its parent, everything else is a property of its class. */
export function setProps<K extends Container>(component: K, props: object): K {
  const pins: Record<string, number> = {};
  for (const [key, value] of Object.entries(props)) {
    if (value === undefined) continue;
    if (pinKeys.has(key)) pins[key] = value;
    else (component as Record<string, unknown>)[key] = value;
  }
  if (component instanceof Component && Object.keys(pins).length) component.pin(pins);
  return component;
}

const pinKeys = new Set(['left', 'right', 'top', 'bottom', 'centerX', 'centerY', 'percentWidth', 'percentHeight']);
