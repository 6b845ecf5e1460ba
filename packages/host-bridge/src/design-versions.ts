/** An earlier state of a design, as the history lists it. */
export interface DesignVersion {
  id: string;
  /** What it is called. */
  label: string;
  /** When it was kept, in milliseconds. */
  savedAt: number;
  /** How many there are. */
  pages: number;
}

/** What a browser page offers that keeps earlier states of the one design that it edits, the newest first. */
export interface DesignVersions {
  listDesignVersions(): Promise<DesignVersion[]>;
  /** Keeps the stored design under this label. */
  saveDesignVersion(label: string): Promise<DesignVersion[]>;
  /** Makes the version with this id the stored design, once the present one is kept as a version. */
  restoreDesignVersion(id: string): Promise<DesignVersion[]>;
}
