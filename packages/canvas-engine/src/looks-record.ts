/** An outline below the element's own one. Widths are in the element's units. */
export interface StrokeLayer {
  color?: string;
  width?: number;
  /** 0 to 1. */
  opacity?: number;
  enabled?: boolean;
}

/** A shadow below the element's own one: placed by `x` and `y`, or else by `angle` in degrees and `distance`. */
export interface ShadowLayer {
  color?: string;
  opacity?: number;
  blur?: number;
  x?: number;
  y?: number;
  angle?: number;
  distance?: number;
  enabled?: boolean;
}

export interface Glow {
  color?: string;
  size?: number;
  opacity?: number;
  enabled?: boolean;
}

/** A box behind a text. `padX`, `padY`, `radius` and `border` are multiples of the font size. */
export interface TextBoxLook {
  enabled?: boolean;
  color?: string;
  opacity?: number;
  padX?: number;
  padY?: number;
  radius?: number;
  border?: number;
  borderColor?: string;
}

export interface PatternFill {
  kind: string;
  color?: string;
  background?: string;
  /** Per cent of the tile's own size. */
  scale?: number;
  spacing?: number;
  /** Degrees. */
  rotation?: number;
  opacity?: number;
}

export interface GradientStop {
  /** 0 to 100. */
  pos?: number;
  color: string;
  opacity?: number;
}

/**
 * How an element looks, as the person set it: `fill`, `stroke` and `shadow` are worked out from this record. Only what
 * the engine reads has a type here; the editor's tools keep their own members in it, which pass through unchanged.
 */
export interface QtvStyles {
  color?: string;
  gradientChecked?: boolean;
  gradientStyle?: 'linear' | 'linear_3_colors' | 'radial';
  /** Degrees. */
  gradientAngle?: number;
  gradientStops?: GradientStop[];
  gradientStartColor?: string;
  gradientMiddleColor?: string;
  gradientEndColor?: string;
  gradientOpacity?: number;
  strokeChecked?: boolean;
  strokeValue?: number;
  strokeColor?: string;
  strokeOpacity?: number;
  strokeLayers?: StrokeLayer[];
  shadowChecked?: boolean;
  shadowColor?: string;
  shadowAngle?: number;
  shadowDistance?: number;
  shadowBlur?: number;
  shadowOpacity?: number;
  shadowLayers?: ShadowLayer[];
  glow?: Glow;
  textBox?: TextBoxLook;
  patternFill?: PatternFill | null;
  /** The mask cuts itself out of the picture instead of keeping its inside. */
  clipToInverted?: boolean;
  isFrame?: boolean;
  /** What blends in a group blends with the page below the group too, as it did before it was grouped. */
  blendsThrough?: boolean;
  distortLean?: number;
  distortSlant?: number;
  [key: string]: unknown;
}

/** An object, or what is stored of it, as far as its looks are asked for. */
export interface Styled {
  qtvStyles?: QtvStyles;
}
