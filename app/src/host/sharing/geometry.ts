export interface Cover {
  x: number;
  y: number;
  w: number;
  h: number;
}
export interface Pattern {
  ref: string;
  repeat: 'repeat' | 'repeat-x' | 'repeat-y' | 'no-repeat';
  x: number;
  y: number;
  scale: number;
}
