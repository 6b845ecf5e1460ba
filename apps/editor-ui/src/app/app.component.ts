import { Component } from '@angular/core';

/** The root screen. */
@Component({ selector: 'pellu-app', template: `<h1>Vantelle</h1>` })
export class App {}
