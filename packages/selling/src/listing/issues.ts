/** Something about a draft that Etsy would refuse, or that the seller could do better. */
export interface DraftIssue {
  /** The draft's field; the three sizes share "itemSize". */
  field: string;
  code: string;
  message: string;
  /** What Etsy would refuse: the draft, or only making it active. Null for advice. */
  blocks: 'draft' | 'publish' | null;
  severity: 'error' | 'warning';
}

export interface Validation {
  issues: DraftIssue[];
  canCreateDraft: boolean;
  canPublish: boolean;
}
