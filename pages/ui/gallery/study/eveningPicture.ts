/** Two people on a sea wall at dusk, so that the film to look at needs no file. */
export const EVENING_PICTURE = `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1600 900">
<defs>
<linearGradient id="h1s" x2="0" y2="1"><stop offset="0" stop-color="#3a4a72"/><stop offset=".45" stop-color="#8d86a3"/><stop offset=".8" stop-color="#e0a88f"/><stop offset="1" stop-color="#f4cfa2"/></linearGradient>
<linearGradient id="h1w" x2="0" y2="1"><stop offset="0" stop-color="#dba793"/><stop offset=".3" stop-color="#8f83a0"/><stop offset="1" stop-color="#2c3a5e"/></linearGradient>
</defs>
<rect width="1600" height="510" fill="url(#h1s)"/>
<circle cx="620" cy="452" r="62" fill="#fdeccb"/>
<path d="M0 510V438q90-34 170-22t150 52q60 20 120 42z" fill="#6a6a8d"/>
<path d="M1600 510V392q-120-40-230-8t-200 66q-90 36-190 60z" fill="#777394"/>
<path d="M1600 510V446q-100-22-170 4t-170 60z" fill="#55587f"/>
<rect y="508" width="1600" height="392" fill="url(#h1w)"/>
<path d="M545 522h150M592 538h92M502 554h180M612 572h70M533 592h150M475 616h210M584 642h96M507 670h170M560 702h120M477 736h190M587 772h90" stroke="#fbdcae" stroke-width="5" stroke-linecap="round" opacity=".8"/>
<g fill="#3f4468"><path d="M176 414h14v-58h-14z"/><path d="M172 356h22l-3-16h-16z"/><rect x="179" y="342" width="8" height="9" fill="#fdeccb"/></g>
<path d="M930 548h92l-14 20h-62z" fill="#353b61"/><path d="M972 546v-58l34 50z" fill="#f2d5b9"/><path d="M966 546v-46l-24 40z" fill="#d9b3a4"/>
<path d="M0 900V742l980 44q60 4 62 34l6 80z" fill="#1c2340"/>
<path d="M0 742l980 44q34 2 48 14L0 754z" fill="#55547a"/>
<g>
<path d="M352 764c-6-58 2-110 30-128 14-9 40-9 54 0 28 18 36 72 30 132z" fill="#232a4b"/>
<path d="M409 566c27 0 41 20 40 45-1 26-17 44-40 44s-39-18-40-44c-1-25 13-45 40-45z" fill="#171c35"/>
<path d="M369 610c-6 34 0 52 12 62h56c12-10 18-28 12-62z" fill="#171c35"/>
<path d="M500 770c-8-66 0-128 36-148 16-9 44-9 60 0 36 20 44 86 36 152z" fill="#2f3760"/>
<path d="M566 540c26 0 40 19 39 44-1 27-16 46-39 46s-38-19-39-46c-1-25 13-44 39-44z" fill="#1b2140"/>
<path d="M536 622c18 12 42 12 60 0l4 16c-22 14-46 14-68 0z" fill="#c98674"/>
<path d="M604 566c4 22-2 44-12 54" stroke="#e8b394" stroke-width="4" fill="none" stroke-linecap="round"/>
<path d="M449 596c3 22-2 40-8 56" stroke="#e8b394" stroke-width="4" fill="none" stroke-linecap="round"/>
<path d="M628 690c6 28 7 56 5 82" stroke="#a27d8c" stroke-width="4" fill="none" stroke-linecap="round"/>
</g></svg>`)}`;
