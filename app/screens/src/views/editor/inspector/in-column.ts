import { narrow } from '../../../controls/panels/narrow.ts';
import { shareHost } from '../../../services/host/share-host.ts';

/**
 * Whether all controls stand in one column, in groups that fold, in place of rows that open panels: so it is in a browser,
 * and wherever there is no room for a panel beside the page.
 */
export const inColumn = (): boolean => shareHost !== null || narrow();
