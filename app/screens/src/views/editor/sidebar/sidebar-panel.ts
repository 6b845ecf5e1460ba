import type { Services } from '../../../services/host/services.ts';
import type { SidePanel } from '../../../shared/side-bar/side-bar.component.ts';

export interface SidebarPanel extends SidePanel {
  /** Whether the open design has it; always, when left out. */
  offered?(get: Services): boolean;
}
