/** Something that people put on what they make, as its tile shows it. */
export interface Piece {
  /** By it the piece is found again, kept as a favourite, and pulled to where it belongs. */
  key: string;
  name: string;
  /** What its tile shows; empty for a piece that has to be drawn first. */
  picture: string;
  /** Much wider than high: its tile is, too, where there is room. */
  wide?: boolean;
  draw?(): Promise<string>;
  /** The address of an SVG drawing that can take the place of a chosen shape. */
  drawing?(): Promise<string> | string;
}
