// Words that are written one way in Britain and another in America, and said alike.
import { lazy } from '../../../../../src/state/lazy';

/** Pairs by the endings that both words take; "-" is none. */
const PAIRS: Readonly<Record<string, string>> = {
  '-': `
    centre/center centres/centers centred/centered centring/centering manoeuvre/maneuver
    manoeuvres/maneuvers manoeuvred/maneuvered manoeuvring/maneuvering storeys/stories
    draughty/drafty archaeology/archeology paediatric/pediatric orthopaedic/orthopedic
    anaesthesia/anesthesia anaemia/anemia anaemic/anemic leukaemia/leukemia oestrogen/estrogen
    diarrhoea/diarrhea encyclopaedia/encyclopedia foetus/fetus foetal/fetal sulphur/sulfur
    cosy/cozy cosier/cozier ageing/aging woollen/woolen woolly/wooly skilful/skillful
    skilfully/skillfully wilful/willful marvellous/marvelous marvellously/marvelously
    alright/allright practise/practice practised/practiced practises/practices
    practising/practicing greyer/grayer greying/graying`,
  '- s': `
    favourite/favorite neighbourhood/neighborhood splendour/splendor vigour/vigor ardour/ardor
    candour/candor demeanour/demeanor fervour/fervor glamour/glamor valour/valor theatre/theater
    metre/meter litre/liter kilometre/kilometer centimetre/centimeter millimetre/millimeter
    fibre/fiber sabre/saber spectre/specter sombre/somber calibre/caliber lustre/luster
    meagre/meager defence/defense offence/offense licence/license pretence/pretense
    catalogue/catalog dialogue/dialog analogue/analog grey/gray tyre/tire kerb/curb cheque/check
    programme/program storey/story sceptic/skeptic sceptical/skeptical scepticism/skepticism
    pyjama/pajama draught/draft whisky/whiskey moustache/mustache doughnut/donut
    judgement/judgment acknowledgement/acknowledgment yoghurt/yogurt omelette/omelet disc/disk
    artefact/artifact adviser/advisor jewellery/jewelry counsellor/counselor traveller/traveler
    instalment/installment enrolment/enrollment fulfilment/fulfillment tonne/ton axe/ax
    archaeologist/archeologist paediatrician/pediatrician anaesthetic/anesthetic`,
  '- s ed ing able al er ers ful less ly y': `
    armour/armor behaviour/behavior clamour/clamor colour/color dishonour/dishonor
    endeavour/endeavor favour/favor flavour/flavor harbour/harbor honour/honor humour/humor
    labour/labor misdemeanour/misdemeanor neighbour/neighbor odour/odor parlour/parlor
    rumour/rumor saviour/savior savour/savor tumour/tumor vapour/vapor`,
  '- s ed ing y': `
    distil/distill enrol/enroll fulfil/fulfill instil/instill mould/mold moult/molt plough/plow
    smoulder/smolder`,
  'ed ing': `
    cancell/cancel channell/channel counsell/counsel diall/dial duell/duel equall/equal fuell/fuel
    grovell/grovel initiall/initial labell/label levell/level modell/model pencill/pencil
    quarrell/quarrel refuell/refuel rivall/rival shovell/shovel signall/signal snivell/snivel
    spirall/spiral totall/total travell/travel tunnell/tunnel unravell/unravel`,
  'e es ed ing er ers ation ations able': `
    agonis/agoniz analys/analyz antagonis/antagoniz apologis/apologiz authoris/authoriz
    baptis/baptiz capitalis/capitaliz categoris/categoriz centralis/centraliz
    characteris/characteriz civilis/civiliz colonis/coloniz commercialis/commercializ
    criticis/criticiz crystallis/crystalliz customis/customiz demoralis/demoraliz
    digitalis/digitaliz disorganis/disorganiz dramatis/dramatiz economis/economiz
    emphasis/emphasiz energis/energiz equalis/equaliz familiaris/familiariz fantasis/fantasiz
    fertilis/fertiliz finalis/finaliz generalis/generaliz globalis/globaliz harmonis/harmoniz
    hospitalis/hospitaliz hypnotis/hypnotiz idealis/idealiz idolis/idoliz immunis/immuniz
    industrialis/industrializ jeopardis/jeopardiz legalis/legaliz marginalis/marginaliz
    materialis/materializ maximis/maximiz memoris/memoriz mesmeris/mesmeriz minimis/minimiz
    mobilis/mobiliz modernis/moderniz monopolis/monopoliz nationalis/nationaliz
    neutralis/neutraliz normalis/normaliz optimis/optimiz organis/organiz paralys/paralyz
    patronis/patroniz penalis/penaliz personalis/personaliz polaris/polariz popularis/populariz
    prioritis/prioritiz privatis/privatiz publicis/publiciz radicalis/radicaliz
    rationalis/rationaliz realis/realiz recognis/recogniz reorganis/reorganiz
    revolutionis/revolutioniz scrutinis/scrutiniz socialis/socializ specialis/specializ
    stabilis/stabiliz standardis/standardiz sterilis/steriliz stigmatis/stigmatiz
    summaris/summariz symbolis/symboliz sympathis/sympathiz synchronis/synchroniz
    terroris/terroriz theoris/theoriz traumatis/traumatiz unauthoris/unauthoriz
    unrecognis/unrecogniz utilis/utiliz vandalis/vandaliz victimis/victimiz visualis/visualiz`,
};

/**
 * Turns the compact lists into one map from a word to its partner. Both directions are stored, so
 * a single lookup serves British and American texts alike. The keys are lower case as the lists
 * are, and nothing here folds case: wordReadings is given words that englishReadings has already
 * lowered, and another caller has to do the same.
 */
const others = lazy(() => {
  const words = new Map<string, string>();
  // A word has one partner at most. The groups are read in the order they are written, and a word
  // that comes up again replaces its earlier partner, so a new pair must not share a word with
  // another one unless that is wanted.
  for (const [endings, pairs] of Object.entries(PAIRS)) {
    // The lists begin with a line break and blanks. Without the trim the first piece would be
    // empty, and bare endings would get into the map as words.
    for (const pair of pairs.trim().split(/\s+/)) {
      // Each entry needs its slash. Without one the second half is empty, and the word would be
      // paired with the bare ending.
      const [british = '', american = ''] = pair.split('/');
      // Taking the dash out leaves an empty string in its place: "- s" becomes " s", which splits
      // into "" and "s", so colour/color gives both the bare pair and colours/colors. A group
      // without a dash, such as "ed ing", never enters its bare stems, which matters for stems
      // like cancell that are no words.
      for (const ending of endings.replace('-', '').split(' ')) {
        // Both halves take the same ending, so a pair has to be cut where the two words begin to
        // agree: cancell/cancel with "ed" gives cancelled/canceled, and organis/organiz with
        // "ation" gives organisation/organization. Every stem takes every ending of its group,
        // even where no one uses the result.
        words.set(british + ending, american + ending).set(american + ending, british + ending);
      }
    }
  }
  // A word that is in no pair is missing here, and otherSpellingOf then gives undefined, which
  // wordReadings takes as no other spelling.
  return words;
});

/** Colour of color, and color of colour. */
export const otherSpellingOf = (word: string): string | undefined => others().get(word);
