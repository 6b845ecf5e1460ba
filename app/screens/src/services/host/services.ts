import type { ProviderToken } from '@angular/core';

/** Gives a row of a table the services that it works with. */
export type Services = <Service>(type: ProviderToken<Service>) => Service;
